#include "game/store/checkout/MoneyStack.h"

#include <algorithm>

#include "engine/picture/Model.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/liveevents/LiveEventUIAssetReferences.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/checkout/BillFlight.h"
#include "game/store/checkout/DynaMoney.h"
#include "game/store/checkout/MoneyGroup.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {

using engine::Ref;
using engine::SceneObject;
using framework::EventCenter;

namespace {

const engine::Registered<MoneyStack> registeredMoneyStack;

constexpr float kCollectInterval = 0.1f;
// Between two bills that leave the pile together.
constexpr float kBillInterval = 0.035f;

}  // namespace

engine::FieldList<MoneyStack> MoneyStack::Fields() {
  return engine::Fields<&MoneyStack::dynaMoney, &MoneyStack::moneyFlyToAirCurve>();
}

void MoneyStack::OnCreated() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &MoneyStack::OnLeaveStore>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &MoneyStack::OnLeaveStore>(this);
  // An event pays with money of its own.
  const auto* event = SceneLoader::IsLiveEventLevel() ? LiveEventManager::Instance().Assets() : nullptr;
  if (auto* model = Find<engine::Model>(); model && event) model->Paint(event->moneyMaterial);
}

void MoneyStack::Init(MoneyGroup& group, int moneyAmount) {
  moneyGroup = &group;
  Push(moneyAmount);
}

void MoneyStack::Push(int moneyAmount) {
  if (dynaMoney) dynaMoney->Push(moneyAmount);
}

int MoneyStack::CurrMoney() const {
  return dynaMoney ? dynaMoney->StackSize() : 0;
}

// ---- the player

void MoneyStack::OnAreaEntered(engine::Body& visitor) {
  if (!moneyGroup || isReleasing || collecting_ || !MainPlayerController::IsPlayer(visitor)) return;
  moneyGroup->SetCollectingMoneyStackNum(moneyGroup->CollectingMoneyStackNum() + 1);
  StartTask(collecting_, Collect());
}

void MoneyStack::OnAreaLeft(engine::Body& visitor) {
  if (!collecting_ || !MainPlayerController::IsPlayer(visitor)) return;
  StopTask(collecting_);
  if (moneyGroup) moneyGroup->SetCollectingMoneyStackNum(moneyGroup->CollectingMoneyStackNum() - 1);
}

engine::FrameTask MoneyStack::Collect() {
  while (true) {
    CheckIfCollectMoney();
    co_await engine::Seconds(kCollectInterval);
  }
}

void MoneyStack::CheckIfCollectMoney() {
  const int amount = CurrMoney();
  if (amount < 1 || !moneyGroup) return;
  if (!PlayerPrefsProperties::IsTakenMoneyFromCashRegister()) {
    PlayerPrefsProperties::IsTakenMoneyFromCashRegister.Set(true);
  }
  if (PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::CollectMoneyFromChasRegister &&
      EnableFeatureTable::EnableNewOnboardingToggle()) {
    EventCenter::PostEvent<OnTutorialStepComplete>();
  }
  Localytics::Log_LTVIncome(IAPLoggingState::Attempt, "coin", "money_on_table", amount, 0, 0, 0,
                            moneyGroup->ItemName());

  const int moneyBefore = Wallet::OfStore().Amount();
  dynaMoney->Set(0);
  // The group may save: what it has lost must be the player's by then.
  Wallet::OfStore().Keep(amount);
  moneyGroup->TakeMoneyFromStack(amount);
  if (WeakDevice::Is()) return Wallet::OfStore().ShowFrom(moneyBefore);

  const int seen = std::min(amount, dynaMoney->m_MaxRenderedSize);
  const int flying = std::min(amount, moneyGroup->RemainingAirMoneySlot());
  for (int i = 0; i < flying; ++i) {
    SceneObject* air = moneyGroup->GetAirMoneyTransform(flying);
    if (!air) break;
    LetFly(i, seen * (i + 1) / flying - 1, *air, moneyBefore);
  }
  moneyGroup->ResetRemainAirMoneySlot();
}

// ---- the bills

void MoneyStack::LetFly(int order, int bills, SceneObject& air, int moneyBefore) {
  auto* pool = ResourceObjectPool::Instance();
  if (!pool) return Wallet::OfStore().ShowFrom(moneyBefore);
  const int billId = Wallet::OfStore().ItemId();
  pool->FetchObjectFromPool(
      billId, Owner(),
      {this,
       [=, this, from = dynaMoney->GetPose(bills), to = air.GetPose()](SceneObject& bill) {
         bill.SetPose(from);
         moneyInTheAir.push_back({&bill, billId});
         StartTask(Fly(&bill, billId, to, order, moneyBefore));
       },
       [=] {
         if (order == 0) Wallet::OfStore().ShowFrom(moneyBefore);
       }});
}

engine::FrameTask MoneyStack::Fly(Ref<SceneObject> bill, int billId, engine::Pose air, int order,
                                  int moneyBefore) {
  if (order > 0) co_await engine::Seconds(kBillInterval * static_cast<float>(order));
  co_await BillFlight::ToAir(bill, air, moneyFlyToAirCurve);
  co_await BillFlight::ToPlayer(bill);
  std::erase_if(moneyInTheAir, [&](const Bill& other) { return other.object.GetId() == bill.GetId(); });
  if (bill) ItemStock::ReturnToPool(billId, *bill);
  EventCenter::PostEvent<OnCollectCashEvent>();
  if (order == 0) Wallet::OfStore().ShowFrom(moneyBefore);
}

void MoneyStack::OnLeaveStore() {
  isReleasing = true;
  StopAllTasks();
  for (const Bill& bill : std::exchange(moneyInTheAir, {})) {
    if (bill.object) ItemStock::ReturnToPool(bill.itemId, *bill.object);
  }
}

}  // namespace game
