/*
 * Serves a queue of customers one at a time. An arrival starts a task for the customer who is
 * ready; it waits for somebody to serve, packs the goods, counts the sale, hands over the box and
 * has the money laid on the table. Then the customer is sent off and the others move up, and their
 * arrival starts the next task. Besides, the sales of all registers are added up together, and
 * when they reach their marks, an advertisement is asked for.
 */
#include "game/store/checkout/CashRegister.h"

#include <utility>

#include "engine/picture/Visual.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsEvents.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/Purse.h"
#include "game/stage/StageEvents.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CheckoutBox.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/Payment.h"
#include "game/store/people/CustomerController.h"
#include "game/store/people/CustomerGestures.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/people/OrderController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AreaShower.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

using framework::EventCenter;

namespace {

const engine::Registered<CashRegister> registeredCashRegister;

constexpr float kSecondsBetweenItems = 0.1f;
constexpr float kSecondsBeforeClosing = 1;

// Since the program was started.
struct Sales {
  // The income that must come in between two advertisements, chosen by the player's level.
  int SellMax = 0;
  int incomeCounter = 0;
  int customerCounter = 0;
  // This and the next are marks that the counters above must reach, not amounts counted from the
  // last advertisement.
  int nextInterstitialIncome = 0;
  int nextInterstitialCustomerNum = 0;
};
engine::PerRun<Sales> sales;

// Both marks must be reached. They stay where they are until an advertisement has succeeded, so if
// one doesn't, the next sale asks again.
void CountSale(int money) {
  if (EnableFeatureTable::EnableSimplifiedAdSystem()) return;
  sales->incomeCounter = AddWithin(0, sales->incomeCounter, money);
  ++sales->customerCounter;
  if (sales->incomeCounter >= sales->nextInterstitialIncome &&
      sales->customerCounter >= sales->nextInterstitialCustomerNum) {
    AdTimer::ShowInterstitialAdTimer("SELL", InterstitialType::Normal);
  }
}

// What the sales of the last minutes had brought.
void CountFromBreak(OnInterstitialSuccess& event) {
  // The same word that CountSale passes on; advertisements from other places don't move the marks.
  if (event.Source == "SELL") CashRegister::UpdateNextAdCondition();
}
const framework::Hears<OnInterstitialSuccess, &CountFromBreak> countsFromBreak;

bool IsServingTaught() {
  return PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::ServeCustomerInCashregister &&
         EnableFeatureTable::EnableNewOnboardingToggle();
}

}  // namespace

engine::FieldList<CashRegister> CashRegister::Fields() {
  using C = CashRegister;
  return UnlockObject::Fields() +
         engine::Fields<&C::CustomerPoints, &C::_movementsSpeed, &C::checkoutBoxTransform, &C::_moneyPack,
                        &C::workerPoint, &C::playerPoint, &C::areaShower, &C::orderController,
                        &C::objRenderer>();
}

void CashRegister::OnCreated() {
  InitnNextInstertitialCondition(PlayerPrefsProperties::UserLevel());
  EventCenter::RegisterEvent<CleanReloadEvent, &CashRegister::StopAllTasks>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CashRegister::OnEnterOverWorld>(this);
}

void CashRegister::OnEnterOverWorld() {
  // From here on, comings and goings in the area are ignored.
  isEnteringOverworld = true;
  StopAllTasks();
}

void CashRegister::Init() {
  if (ProcessorsManager* stations = ProcessorsManager::Instance()) stations->AddCashRegister(*this);
  if (_moneyPack) {
    // The pack gets its key and name before it is told to set up its money.
    _moneyPack->Key = Key;
    _moneyPack->RegisterItemName = ItemName;
    _moneyPack->InitTableMoney();
  }
  if (orderController) orderController->Init();
}

int CashRegister::OnTableMoney() const {
  return _moneyPack ? _moneyPack->OnTableMoney() : 0;
}

// ---- who serves

glm::vec3 CashRegister::WorkerPoint() const {
  return (workerPoint ? *workerPoint : Owner()).Position();
}
glm::quat CashRegister::WorkerRotation() const {
  return (workerPoint ? *workerPoint : Owner()).Rotation();
}
glm::vec3 CashRegister::PlayerPoint() const {
  return (playerPoint ? *playerPoint : Owner()).Position();
}

void CashRegister::OnAreaEntered(engine::Body& visitor) {
  SetPlayerInRange(visitor, true);
}
void CashRegister::OnAreaLeft(engine::Body& visitor) {
  SetPlayerInRange(visitor, false);
}

void CashRegister::SetPlayerInRange(const engine::Body& visitor, bool isInRange) {
  // Only the player is noticed here; a cashier counts through CashierInRange, which this leaves
  // alone.
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  playerInRange = isInRange;
  if (areaShower) areaShower->PlayAnimation(isInRange);
}

// ---- customers

glm::vec3 CashRegister::CustomerEntryPoint() const {
  return CustomerPoints ? CustomerPoints->CustomerEntryPoint() : Owner().Position();
}

void CashRegister::AddCustomer(CustomerController& customer) {
  // He joins before a place is sought, so he belongs to the queue even if there is none for him;
  // he just isn't sent anywhere yet.
  customerQueue.Join(&customer);
  const CustomerPointDetails* place =
      CustomerPoints ? CustomerPoints->GetNextCustomerMoveToPosition() : nullptr;
  if (!place) return;
  customer.MoveForward(*place, {this, [this, joined = Customer(&customer)] { OnCustomerArrive(joined); }});
}

void CashRegister::OnCustomerArrive(const Customer& customer) {
  customerQueue.Arrive(customer);
  // The exchange gives the number from before this arrival, so the event is posted only when the
  // register goes from nobody waiting to somebody.
  const bool isFirst = std::exchange(customerNum, customerQueue.ArrivedNum()) == 0;
  if (isFirst && IsServingTaught()) EventCenter::PostEvent<OnServingAwaitedEvent>();
  StartServingCustomer();
}

// May be called at any time: it does nothing while an order is running or nobody is ready. This
// keeps the box, of which there is one field, to one customer.
void CashRegister::StartServingCustomer() {
  CustomerController* customer = customerQueue.ReadyCustomer();
  if (customer && !orderFrameTask) StartTask(orderFrameTask, CustomerOrderHandling(customer));
}

engine::FrameTask CashRegister::CustomerOrderHandling(Customer customer) {
  // Asked only once: if the player walks away afterwards, the order is still carried through.
  co_await engine::Until([this] { return CashierInRange || playerInRange; });
  if (IsServingTaught()) EventCenter::PostEvent<OnTutorialStepComplete>();

  const CustomerManager* manager = CustomerManager::Instance();
  if (manager && manager->EnableCheckoutBox()) co_await Pack(customer);
  const Payment payment = Payment::For(customer->CustomerNeedList());
  CountSale(payment.money);
  // There is no box if packing is switched off or none could be had; the customer pays all the
  // same.
  if (box_) co_await MoveBoxToCustomerHand(customer);

  EventCenter::PostEvent(OnCustomerPayEvent{.PaidMoney = payment.money, .ItemNum = payment.itemNum});
  if (_moneyPack) {
    const bool isSeen = objRenderer && objRenderer->IsOnScreen();
    // Not awaited, so the next customer can be served while the bills are still being laid out.
    StartTask(_moneyPack->SetMoneyOnTableForResources(payment.money, playerInRange, isSeen));
  }
  // Must be cleared before RemoveCustomer: if somebody arrives during that call,
  // StartServingCustomer would take this order for a running one and not begin his.
  orderFrameTask = {};
  RemoveCustomer();
}

engine::FrameTask CashRegister::Pack(Customer customer) {
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!pool || !checkoutBoxTransform) co_return;
  // Set before the request, as the pool might answer at once. Either answer clears it, so the wait
  // below also ends when no box comes.
  isBoxComing_ = true;
  pool->FetchCheckoutBoxFromPool(*checkoutBoxTransform, {this,
                                                         [this](CheckoutBox& box) {
                                                           box_ = &box;
                                                           isBoxComing_ = false;
                                                         },
                                                         [this] { isBoxComing_ = false; }});
  while (isBoxComing_) co_await engine::NextFrame();
  if (!box_) co_return;

  // A copy, so that the loops aren't disturbed if the customer's list changes during the waits.
  const std::vector<CustomerNeed> needs = customer->CustomerNeedList();
  for (const CustomerNeed& need : needs) {
    for (const auto& item : need.filledResourceItems) {
      // Goods that are gone are passed over without a pause.
      if (!item) continue;
      box_->MoveCustomerItemToInsideBox(*customer, need.ResourceId, *item);
      co_await engine::Seconds(kSecondsBetweenItems);
    }
  }
  customer->Hands().PutAway();
  if (auto* gestures = customer->Find<CustomerGestures>()) gestures->BeGlad();
  co_await engine::Seconds(kSecondsBeforeClosing);
  box_->PlayCloseBoxAnim();
}

// Follows the hand, which may move, and ends only when a frame begins with the box already there.
// With steps of 0.5 and a hand at rest 1.2 away, the distances found are 1.2, 0.7, 0.2 and 0; the
// third pass puts the box right on the hand, the fourth ends the loop.
engine::FrameTask CashRegister::MoveBoxToCustomerHand(Customer customer) {
  constexpr float kThere = 1e-5f;
  engine::SceneObject& box = box_->Owner();
  const engine::SceneObject& hand = customer->boxTransform ? *customer->boxTransform : customer->Owner();
  for (float distance = 1; distance > kThere;) {
    const float step = _movementsSpeed * engine::Time::Delta();
    const glm::vec3 way = hand.Position() - box.Position();
    distance = glm::length(way);
    // The division happens only if the distance is greater than the step, so never by 0.
    box.SetPosition(distance > step ? box.Position() + way * (step / distance) : hand.Position());
    // The step serves here as a share of the remaining turn, and is capped at 1 so that the box
    // doesn't turn too far.
    box.SetRotation(glm::slerp(box.Rotation(), hand.Rotation(), std::min(step, 1.0f)));
    if (distance > kThere) co_await engine::NextFrame();
  }
  // Empties the field in the same move, so that the next order begins without a box.
  customer->Hands().TakeBox(*std::exchange(box_, {}));
  co_await engine::NextFrame();
}

void CashRegister::RemoveCustomer() {
  // Must be fetched before RemoveFirst, after which he could no longer be found as the first.
  const Customer customer = customerQueue.ReadyCustomer();
  customerQueue.RemoveFirst();
  customerNum = customerQueue.ArrivedNum();
  if (customer) customer->OnPaidMoney();
  if (!CustomerPoints) return;
  // Those who move up arrive by the same way as new customers, which starts the next order.
  customerQueue.MoveForward(*CustomerPoints, *this,
                            [this](const Customer& arrived) { OnCustomerArrive(arrived); });
}

// ---- sales that bring advertisements

void CashRegister::SetSellMax(int userLevel) {
  if (AdConfigTable::Rank1Point() < userLevel) sales->SellMax = AdConfigTable::Rank1SellMax();
  if (AdConfigTable::Rank2Point() < userLevel) sales->SellMax = AdConfigTable::Rank2SellMax();
  if (AdConfigTable::Rank3Point() < userLevel) sales->SellMax = AdConfigTable::Rank3SellMax();
}

void CashRegister::InitnNextInstertitialCondition(int userLevel) {
  SetSellMax(userLevel);
  sales->nextInterstitialIncome = sales->SellMax;
  sales->nextInterstitialCustomerNum = AdConfigTable::CustomerInterval();
}

// Counts on from the present totals: after 8 customers and with an interval of 3, the 11th is the
// earliest who can bring the next advertisement, provided that the income has grown by SellMax
// too.
void CashRegister::UpdateNextAdCondition() {
  sales->nextInterstitialIncome = AddWithin(0, sales->SellMax, sales->incomeCounter);
  sales->nextInterstitialCustomerNum = sales->customerCounter + AdConfigTable::CustomerInterval();
}

}  // namespace game
