#include "game/progression/UnlockPlot.h"

#include <algorithm>

#include "analytics/ApplicationEvents.h"
#include "engine/base/PerRun.h"
#include "engine/ui/Icon.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsEvents.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/pass/BattlePassConfigTable.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/PurchaseMilestones.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockNode.h"
#include "game/progression/UnlockPlotPool.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneFrameTask.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/store/stations/TradingPlace.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/TextsEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UnlockPlot> registeredUnlockPlot;
engine::PerRun<std::vector<engine::Ref<UnlockPlot>>> plots;

constexpr float kStorePanSeconds = 1.8f;
constexpr float kRevealSeconds = 0.9f;
constexpr float kRoomRevealSeconds = 2.8f;
constexpr float kUpgradePopupDelay = 0.5f;

int Money() {
  return Wallet::OfStore().Amount();
}

bool IsTutorialNode(const std::string& key) {
  return std::ranges::find(Constant::TUTORIAL_NODE_KEYS, key) != Constant::TUTORIAL_NODE_KEYS.end();
}

bool IsPlayerPaying() {
  return std::ranges::any_of(*plots, [](const auto& plot) { return plot && plot->IsTakingPayment(); });
}
const Occupation paying{&IsPlayerPaying};

constexpr float kSecondsToSee = 4;  // what he has bought, before anything comes on top of it
engine::PerRun<std::optional<double>> lastPurchase;

bool HasJustBought() {
  return *lastPurchase && engine::Time::Now() < **lastPurchase + kSecondsToSee;
}
const Occupation admiring{&HasJustBought};

void GoOnWithPopups() {
  Offers::Begin(OfferMoment::Purchase);
}

// Whoever stays in the staff room wants to see whom he can hire. Whoever walks on has other plans, and a
// finger shows him the list's button.
engine::FrameTask OpenUpgradesForWhoeverStays() {
  co_await GameJoystick::UntilHeld(kUpgradePopupDelay);
  if (GameJoystick::IsHeld()) co_return;
  const auto afterwards = engine::Callback<>::To<&Offers::LeaveInPeace>();
  if (auto* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Upgrade, {}, afterwards);
}

void AnnounceBreakSoon() {
  if (auto* store = UnlockManager::Instance()) {
    framework::SceneObjectApi::DelayCallback(
        store, kSecondsToSee, [] { AdTimer::ShowInterstitialAdTimer("Unlock", InterstitialType::Unlock); });
  }
}

}  // namespace

engine::FieldList<UnlockPlot> UnlockPlot::Fields() {
  return engine::Fields<&UnlockPlot::guideArrowTransform>();
}

UnlockPlot::UnlockPlot()
    : expenses(*this), guideArrow(*this), moneyPayIn(*this), videoPayIn(*this), energyPayIn(*this) {}

std::vector<UnlockPlot*> UnlockPlot::UnlockPlots() {
  std::vector<UnlockPlot*> shown;
  for (const auto& plot : *plots) {
    if (plot) shown.push_back(plot.Get());
  }
  return shown;
}

void UnlockPlot::LeavePlots() {
  std::erase(*plots, engine::Ref<UnlockPlot>(this));
}

// ---- it comes

void UnlockPlot::Init(const std::string& key, bool isInit) {
  Key = key;
  MapConfigData = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
  buyingStarted = panCameraFinished = IsPaid = IsPurchased = false;
  View().Show(true);
  InitBattlePassUI();
  if (!MapConfigData) return;
  itemName = MapConfigData->ItemName;
  if (MapConfigData->PanCameraOnRevealNode && !isInit) PanCameraSoon();
  InitRequirement();
  ResetFill();
  UpdateHeaderText();
  plots->emplace_back(this);
  cameUp_ = engine::Time::Now();
  guideArrow.SetUp();
  UnlockManager* graph = UnlockManager::Instance();
  if (graph && key == Constant::TUTORIAL_CASH_REGISTER_KEY) graph->OnRootPlotShown();
}

bool UnlockPlot::IsBehindExpansion() const {
  return std::ranges::any_of(MapConfigData->RequiredNodeList, [](const std::string& key) {
    const auto bought = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(key);
    return bought && bought->BuyItemType == BuyObjectType::MartExpansion;
  });
}

// What was just bought comes out of the ground first, and a whole room takes its time.
void UnlockPlot::PanCameraSoon() {
  const auto pan = [pad = engine::Ref<UnlockPlot>(this)] {
    pad && pad->IsRunning() ? pad->PanCamera() : GoOnWithPopups();
  };
  framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(),
                                           IsBehindExpansion() ? kRoomRevealSeconds : kRevealSeconds, pan);
}

// Everybody is to see a new store, if not at once.
void UnlockPlot::PanCamera() {
  CameraPanManager* camera = CameraPanManager::Instance();
  const bool isStore = MapConfigData->BuyItemType == BuyObjectType::Store;
  const bool isReading = BasePopup::IsAnyPopupOpened();  // which would go out of sight meanwhile
  const bool isTooMuch = camera && camera->HasJustRidden();
  if (isStore && isTooMuch) {
    framework::SceneObjectApi::DelayCallback(this, camera->SecondsOfRest(), [this] { PanCamera(); });
  }
  if (!camera || isTooMuch || (isReading && !isStore)) return GoOnWithPopups();
  const auto finish = engine::Callback<>::To<&GoOnWithPopups>();
  isStore ? camera->SetUpCameraEvent(&Owner(), kStorePanSeconds, finish)
          : camera->ShowNews(&Owner(), GameConfigTable::StayCameraAtNewPlotTime(), finish);
}

void UnlockPlot::InitRequirement() {
  const SaveDataManager& player = SaveDataManager::Instance();
  LiveEventManager& event = LiveEventManager::Instance();
  const int* remainder = player.RemainAmountOnNodes().Find(Key);
  UnlockPrice = MapConfigData->Price();
  // It may have become cheaper since the player began to pay.
  if (remainder) UnlockPrice = std::min(*remainder, UnlockPrice);
  if (SceneLoader::IsLiveEventLevel()) UnlockPrice -= event.GetNodeStoredCurrency(Key);

  if (IsForVideos()) {
    videoPayIn.rvCount = player.TryGetNodeWatchedRvCount(Key).value_or(0);
    return UpdateRvIcons();
  }
  UpdateRequireText();
  const bool isEnergy = MapConfigData->NodeUnlockMethod == NodeUnlockMethod::Energy;
  const auto& icon = isEnergy ? View().energyIconObj : View().moneyIconObj;
  View().ShowIcon(icon);
  if (auto* picture = icon ? icon->Find<engine::Image>() : nullptr) picture->Show(PriceIcon());
}

Wallet UnlockPlot::Purse() const {
  const bool isEnergy = MapConfigData->NodeUnlockMethod == NodeUnlockMethod::Energy;
  return isEnergy ? Wallet::Of(CurrencyType::Energy) : Wallet::OfStore();
}

bool UnlockPlot::CanBeBought() const {
  return IsForVideos() ? videoPayIn.CanPay() : Purse().Has(UnlockPrice);
}

engine::IconRef UnlockPlot::PriceIcon() const {
  const LiveEventManager& event = LiveEventManager::Instance();
  const InGameDataManager* pictures = InGameDataManager::Instance();
  switch (Purse().Type()) {
    case CurrencyType::Energy: return event.GetIcon(LiveEventIconType::Energy_single);
    case CurrencyType::LE_money: return event.GetIcon(LiveEventIconType::ThemeCash);
    default: return pictures ? pictures->GetCashIcon() : engine::IconRef();
  }
}

// ---- how it looks

void UnlockPlot::UpdateRvIcons() {
  if (!MapConfigData || !IsForVideos()) return;
  const bool hasTicket = SaveDataManager::Instance().CurrentRvTicket() > 0;
  const bool isForGems = VideoPayIn::IsForGems();
  View().ShowIcon(hasTicket ? View().rvTicketIconObj : isForGems ? View().gemIconObj : View().rvIconObj);
  UpdateRvCountText();
}

void UnlockPlot::UpdateRequireText() {
  View().ShowRequirement(engine::Format("{0:N0}", UnlockPrice));
}

void UnlockPlot::UpdateRvCountText() {
  videoPayIn.gemPrice = RvBoosterConfigTable::BoostCost();
  View().ShowRequirement(VideoPayIn::IsForGems()
                             ? std::to_string(videoPayIn.gemPrice)
                             : engine::Format("{0}/{1}", videoPayIn.rvCount, MapConfigData->RvRequiredNum));
}

// The second field of a kind is called like the first.
std::string UnlockPlot::DisplayName() const {
  return MapConfigData ? MapConfigData->DisplayName() : "";
}

void UnlockPlot::UpdateHeaderText() {
  View().ShowName(DisplayName());
}

void UnlockPlot::InitBattlePassUI() {
  View().ShowMedals(PlayerPrefsProperties::IsBattlepassUnlocked(),
                    BattlePassConfigTable::GetEarnMedalsNum(nodeType()));
}

float UnlockPlot::PaidPart() const {
  const int price = MapConfigData->Price();
  return IsForVideos() || price == 0 ? 0 : 1 - static_cast<float>(UnlockPrice) / static_cast<float>(price);
}

void UnlockPlot::UpdateUIInfo() {
  View().OnPaid(PaidPart());
  UpdateRequireText();
}

void UnlockPlot::OnCurrecnyUpdate(OnCurrencyUpdated& event) {
  if (!MapConfigData) return;
  if (event.type == Wallet::OfStore().Type()) {
    guideArrow.OnMoneyChanged(event.targetAmount);
    moneyPayIn.OnMoneyGained();
  }
  if (event.type == CurrencyType::Energy) energyPayIn.OnEnergyGained();
  if (event.type == CurrencyType::RvTicket) UpdateRvIcons();
}

// ---- the player comes and goes

void UnlockPlot::OnAreaEntered(engine::Body& visitor) {
  if (MapConfigData && !IsPurchased && MainPlayerController::IsPlayer(visitor)) StartTask(visit, Receive());
}

// Whoever trades or fetches his cash right beside it pays only while he is on its plate. To begin he has to
// be a little further in than to go on, or somebody on the very rim would pay by fits and starts.
bool UnlockPlot::IsPlayerOnlyBeside() const {
  const float rim = isPlayerIn ? 0.3f : 0.4f;  // of its ground around the plate
  const MainPlayerController* player = MainPlayerController::Instance();
  const auto* area = Find<engine::Area>();
  if (!player || !area || player->isAIEnable) return false;
  const glm::vec2 foot = engine::OnGround(player->Owner().Position());
  return area->GetFootprint().Measure(foot).distance > -rim && FindTradingPlaceOfPlayer();
}

// Who stood there before it came up has to take a step.
engine::FrameTask UnlockPlot::Receive() {
  while (!PlayerStay::HasSteppedSince(cameUp_)) co_await engine::NextFrame();
  while (!IsPurchased) {
    if (IsPlayerOnlyBeside() == isPlayerIn) isPlayerIn ? StepOff() : StepOn();
    co_await engine::NextFrame();
  }
}

void UnlockPlot::StepOn() {
  isPlayerIn = true;
  View().KeepReadable(true);
  SetPlayerStanding(IsOnShownWay());
  StartPay();
}

void UnlockPlot::StepOff() {
  isPlayerIn = false;
  View().KeepReadable(false);
  SetPlayerStanding(false);
  EndPay();
  menuLock.Set(false);
}

void UnlockPlot::OnAreaLeft(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  StopTask(visit);
  if (isPlayerIn) StepOff();
}

void UnlockPlot::StartPay() {
  switch (MapConfigData->NodeUnlockMethod) {
    case NodeUnlockMethod::Money:
      if (Money() >= UnlockPrice) menuLock.Set(true);
      return StartPayByMoney();
    case NodeUnlockMethod::Rv: menuLock.Set(true); return videoPayIn.Start();
    case NodeUnlockMethod::Energy:
      if (LiveEventManager::Instance().TotalEnergy() >= UnlockPrice) menuLock.Set(true);
      return energyPayIn.Start();
    default: return;
  }
}

void UnlockPlot::LeaveInPeace() {
  View().ShowFill(0);
  menuLock.Set(false);
}

void UnlockPlot::EndPay() {
  switch (MapConfigData->NodeUnlockMethod) {
    case NodeUnlockMethod::Money: return EndPayByMoney();
    case NodeUnlockMethod::Rv: return videoPayIn.End();
    case NodeUnlockMethod::Energy: return EndPayByEnergy();
    default: return;
  }
}

engine::FrameTask UnlockPlot::UntilFirstStep() {
  co_await UntilNextStep(GameConfigTable::WaitSecToPayForUnlock());
  const engine::Ref<MainPlayerController> player = MainPlayerController::Instance();
  while (player && player->IsGettingAhead()) co_await engine::NextFrame();
}

engine::FrameTask UnlockPlot::UntilNextStep(float seconds) {
  co_await engine::Seconds(seconds);
  while (GameJoystick::IsTakenByGame()) co_await engine::NextFrame();
}

bool UnlockPlot::IsOnShownWay() const {
  return PlayerPrefsProperties::CurrentTutorialGuide() > TutorialGuideStep::UnlockCornPlot
             ? MapConfigData->IsNextRequiredNode
             : IsTutorialNode(Key);
}

void UnlockPlot::SetPlayerStanding(bool isStanding) {
  MainPlayerController* player = MainPlayerController::Instance();
  if (std::exchange(isStandingShown, isStanding) != isStanding && player) {
    player->IsStandingAtNextUnlockPlot = isStanding;
  }
}

// ---- it is bought

void UnlockPlot::OnUnlockNodeByMoney() {
  const int unreported = expenses.StopBatch();
  expenses.LogPurchase(CurrencyType::Money, EnableFeatureTable::EnableUnlockNewPlotWithEnoughMoney()
                                                ? MapConfigData->Price()
                                                : unreported);
  if (auto* player = MainPlayerController::Instance()) player->ClearMoneyObjects();
  OnUnlockNode();
}

void UnlockPlot::OnUnlockNodeByEnergy() {
  expenses.LogPurchase(CurrencyType::Energy, expenses.StopBatch());
  OnUnlockNode();
}

void UnlockPlot::BuyAtOnce() {
  PlayerPrefsProperties::UserLevel.Set(PlayerPrefsProperties::UserLevel() + 1);
  if (MapConfigData->NodeUnlockMethod == NodeUnlockMethod::Energy) {
    OnUnlockNodeByEnergy();
  } else {
    OnUnlockNode();
  }
  panCameraFinished = true;
  ReturnNodeToPoolAfterPaid();
}

void UnlockPlot::OnUnlockNode() {
  IsPurchased = true;
  *lastPurchase = engine::Time::Now();
  View().Show(false);
  guideArrow.ReturnToPool();
  SendBuyNodeEvent();
  ShowWhatRises();
  const bool isOwned = SaveDataManager::Instance().HasBought(Key);
  if (isOwned && RemodelSystemManager::Instance().IsCurrentStoreRemodel()) {
    Rebuild();
    GainEnergy();
    return menuLock.Set(false);
  }
  SaveTogether([this] { SavePurchase(); });
  const bool isStepDone = EnableFeatureTable::EnableNewOnboardingToggle()
                              ? IsTutorialNode(Key) && PlayerPrefsProperties::CurrentTutorialGuide() <=
                                                           TutorialGuideStep::UnlockCornPlot
                              : Key == Constant::TUTORIAL_CASH_REGISTER_KEY;
  if (isStepDone) EventCenter::PostEvent<OnTutorialStepComplete>();
  UnlockByMeetRequirement();
  if (MapConfigData->BuyItemType == BuyObjectType::Building &&
      !UnlockManager::PansToNextNode(*MapConfigData)) {
    GoOnWithPopups();
  }
  GainEnergy();
  const bool isStore = MapConfigData->BuyItemType == BuyObjectType::Store;
  EventCenter::PostEvent(OnBuyNodeWithData{.Key = Key});
  // What it may have been the last thing for is celebrated first.
  if (!isStore) AnnounceBreakSoon();
}

void UnlockPlot::SavePurchase() {
  SaveDataManager& player = SaveDataManager::Instance();
  player.AddPlayerProperties(Key);
  RemodelSystemManager::Instance().MatchUnlockNodeLevel(Key);
  player.SetAmountOnNode(Key, 0);
  if (IsForVideos()) player.OnUnlockNodeByRv(Key);
}

void UnlockPlot::GainEnergy() {
  LiveEventManager& event = LiveEventManager::Instance();
  if (MapConfigData->NodeUnlockMethod != NodeUnlockMethod::Energy && event.IsEventStarted()) {
    event.GainNodeUnlockEnergy();
  }
}

// Most things rise beside their pad. Of one that doesn't he would see nothing but the money that it cost.
void UnlockPlot::ShowWhatRises() const {
  const UnlockNode* node = UnlockNode::TryGetUnlockNode(Key);
  CameraPanManager* camera = CameraPanManager::Instance();
  const bool isBuilding = MapConfigData->BuyItemType == BuyObjectType::Building;
  if (!isBuilding || !node || !camera || CameraPanManager::IsInView(*node->unlockObjectTransform)) return;
  camera->ShowNews(node->unlockObjectTransform.Get(), GameConfigTable::StayCameraAtNewPlotTime(), {});
}

// The player has had it before the store was built anew.
void UnlockPlot::Rebuild() {
  SaveDataManager& player = SaveDataManager::Instance();
  player.SetAmountOnNode(Key, 0);
  if (IsForVideos()) player.OnUnlockNodeByRv(Key);
  if (UnlockNode* node = UnlockNode::TryGetUnlockNode(Key)) node->Rebuild();
  SaveTogether();  // what was paid, and what for
  if (MapConfigData->BuyItemType != BuyObjectType::MartExpansion || SceneLoader::IsLiveEventLevel()) return;
  MartExpansionManager::CountUnlocked();
  EventCenter::PostEvent<OnUpdateExpansionNumEvent>();
}

void UnlockPlot::UnlockByMeetRequirement() {
  menuLock.Set(false);
  PurchaseMilestones::Reach(Key);
  UnlockNode* node = UnlockNode::TryGetUnlockNode(Key);
  if (node) node->Unlock(false);
  if (MapConfigData->BuyItemType != BuyObjectType::Store) {
    const UnlockManager* graph = UnlockManager::Instance();
    if (graph && graph->IsInit()) EventCenter::PostEvent<UpdateStoreProgressEvent>();
  }
  if (node && node->UnlockType() == UnlockType::HRRoom) {
    SceneFrameTask::StartFrameTask(OpenUpgradesForWhoeverStays());
  }
}

void UnlockPlot::SendBuyNodeEvent() {
  EventCenter::PostEvent<OnBuyNodeEvent>();
}

// ---- it goes

void UnlockPlot::ReturnNodeToPoolAfterPaid() {
  LeavePlots();
  if (panCameraFinished) ReturnToPool();
}

void UnlockPlot::OnLeaveScene() {
  View().NoEnoughMoneyCondition(false);
  ReturnToPool();
}

void UnlockPlot::ReturnToPool() {
  moneyPayIn.Abort();
  videoPayIn.Abort();
  energyPayIn.Abort();
  expenses.StopBatch();
  StopAllTasks();
  LeavePlots();
  isPlayerIn = false;
  View().KeepReadable(false);
  SetPlayerStanding(false);
  menuLock.Set(false);
  ReturnGuideArrowToPool();
  UnlockPlotPool* pool = UnlockPlotPool::Instance();
  if (pool && MapConfigData) pool->ReturnPlotToPool(MapConfigData->BuyItemType, *this);
}

void UnlockPlot::OnCreated() {
  view = Find<UnlockPlotView>();
}

void UnlockPlot::OnEnabled() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &UnlockPlot::OnLeaveScene>(this);
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &UnlockPlot::UpdateHeaderText>(this);
  EventCenter::RegisterEvent<OnCurrencyUpdated, &UnlockPlot::OnCurrecnyUpdate>(this);
  EventCenter::RegisterEvent<OnBattlepassUnlock, &UnlockPlot::InitBattlePassUI>(this);
  EventCenter::RegisterEvent<OnUpdateRvToggle, &UnlockPlot::UpdateRvIcons>(this);
  EventCenter::RegisterEvent<analytics::OnLastLogsEvent, &UnlockPlot::OnLastLogs>(this);
}

void UnlockPlot::OnDisabled() {
  EventCenter::UnregisterEvent<OnEnterOverWorldEvent, &UnlockPlot::OnLeaveScene>(this);
  EventCenter::UnregisterEvent<LocalizationUpdateEvent, &UnlockPlot::UpdateHeaderText>(this);
  EventCenter::UnregisterEvent<OnCurrencyUpdated, &UnlockPlot::OnCurrecnyUpdate>(this);
  EventCenter::UnregisterEvent<OnBattlepassUnlock, &UnlockPlot::InitBattlePassUI>(this);
  EventCenter::UnregisterEvent<OnUpdateRvToggle, &UnlockPlot::UpdateRvIcons>(this);
  EventCenter::UnregisterEvent<analytics::OnLastLogsEvent, &UnlockPlot::OnLastLogs>(this);
}

void UnlockPlot::OnDestroyed() {
  menuLock.Set(false);
}

void UnlockPlot::OnPause(bool isPaused) {
  if (isPaused && expenses.IsBatchRunning()) expenses.Flush();
}

void UnlockPlot::OnLastLogs() {
  const bool wasPaying = expenses.IsBatchRunning();
  expenses.Flush();
  if (wasPaying && UnlockPrice > 0) {
    expenses.Log(IAPLoggingState::Fail, expenses.BatchCurrency(), UnlockPrice, "quit_game");
  }
}

}  // namespace game
