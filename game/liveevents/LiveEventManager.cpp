/*
 * Runs timed events from a loop that looks once a second: it ends the running event when its dates
 * are over, starts the next one when its assets are there, recharges energy and notices when the
 * shop closes. CheckIfInit must have succeeded before the loop does anything. energy_ and
 * idleIncome_ exist from StartEvent to EndEvent, and isEventStarted_ decides whether money belongs
 * to the current or the previous event. Energy gained in between is saved and paid out at the next
 * start.
 */
#include "game/liveevents/LiveEventManager.h"

#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "framework/SceneObjectApi.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/liveevents/LiveEventAssetLoader.h"
#include "game/liveevents/LiveEventEnergy.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventResult.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/save/ServerNow.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/Localytics.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/Constant.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/TablesEvents.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/WalletEvents.h"

namespace game {

using engine::TimeSpan;
using framework::BvDebug;
using framework::EventCenter;
using framework::SaveDataHelper;

namespace {

constexpr const char* kTag = "LiveEventManager";
constexpr const char* kWaitingEnergy = "LiveEventWaitingEnergy";

LiveEventConfigTable& Calendar() {
  return LiveEventConfigTable::Instance();
}

void ShowChange(CurrencyType type, int from, int to, bool isNoAnim) {
  EventCenter::PostEvent(
      OnCurrencyUpdated{.initAmount = from, .targetAmount = to, .IsNoAnim = isNoAnim, .type = type});
}

// The same store comes back with each edition of its event, and is to be built up anew.
void ForgetStore() {
  const auto rows = MapUnlockConfigTable::GetUnlockConfigDataList(MapName::LiveEvent);
  if (!rows) return;
  std::vector<std::string> keys;
  for (const auto& row : *rows) keys.push_back(row->NodeKey);
  SaveDataManager::Instance().ForgetNodes(keys);
  // Without the nodes' rows this isn't reached, and the store stays as it is.
  SaveDataManager::Instance().LimitUpgradeCounts(MapName::LiveEvent, 0);  // they will count again
}

}  // namespace

LiveEventManager::LiveEventManager() = default;
// Defined here because the header only declares LiveEventEnergy, and unique_ptr needs the whole
// type to delete it.
LiveEventManager::~LiveEventManager() = default;

void LiveEventManager::Initialize() {
  EventCenter::RegisterEvent<OnLiveEventDataUpdated, &LiveEventManager::OnDataUpdated>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LiveEventManager::CheckIfInit>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &LiveEventManager::OnCleanReload>(this);
  EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &LiveEventManager::OnFlightUpdate>(this);
  // currentEvent_ may be null or still waiting for its assets, so it is read only while the event
  // is on.
  engine::Facts::Add("event", *this,
                     [this] { return isEventStarted_ ? currentEvent_->EventName : std::string("none"); });
  engine::Facts::Add("event_money", *this, [this] { return std::to_string(MoneyAmount()); });
  engine::Facts::Add("event_energy", *this, [this] { return std::to_string(TotalEnergy()); });
}

// ---- the calendar

void LiveEventManager::CheckIfInit() {
  // Runs at each entry to the overworld, so a condition that fails now is simply tried again then.
  if (isInit_ || !framework::ServerTimeHelper::Instance().IsServerTimeSynced() || WeakDevice::Is()) return;
  if (!SaveDataManager::Instance().HasBought(GameConfigTable::LiveEventUnlockNode())) return;
  isInit_ = true;
  UpdateCurrentEvents();
  // Needs the previous event from the line above. LookAtShop posts on a change from open to
  // closed, and this is the state it compares with first.
  isShopOpen_ = IsInEventShopPeriod();
  RemindOfNextEvent();
  // The loop isn't stopped by a clean reload, it only idles while isInit_ is false; without this
  // check a second one would run beside it.
  if (!watch_) {
    framework::SceneObjectApi::BvStartFrameTask(watch_, framework::GlobalContext::Instance(), Watch());
  }
}

engine::FrameTask LiveEventManager::Watch() {
  while (true) {
    if (isInit_) Look();
    co_await engine::Seconds(1);
  }
}

void LiveEventManager::Look() {
  // Ending comes before starting, so one event can give way to the next within the same look.
  // While an event is on, the calendar isn't read again here and currentEvent_ stays the same.
  if (isEventStarted_ && !Calendar().IsDateDuringEvent(*currentEvent_)) EndEvent();
  if (!isEventStarted_) {
    UpdateCurrentEvents();
    if (CanStartEvent()) StartEvent();
  }
  if (energy_) energy_->Recharge();
  LookAtShop();
}

void LiveEventManager::UpdateCurrentEvents() {
  Calendar().UpdateEventDatas();
  currentEvent_ = Calendar().CurrentEventData();
  previousEvent_ = Calendar().PreviousEventData();
  nextEvent_ = Calendar().NextEventData();
}

// What he does in the store of the one before must not count for it.
bool LiveEventManager::CanStartEvent() const {
  // storeOf_ is set on entering the store and cleared on leaving. If he is still in the store of
  // the last event, the new one waits until he walks out.
  return currentEvent_ && LiveEventAssetLoader::Instance().IsEventDownloaded(currentEvent_->EventName) &&
         (storeOf_.empty() || storeOf_ == currentEvent_->EventSaveKey());
}

void LiveEventManager::StartEvent() {
  const std::string key = currentEvent_->EventSaveKey();
  // The key is written by the constructor of LiveEventIdleIncome below, so it is missing only at
  // the first start of this edition. Making idleIncome_ before this check would keep the old
  // store; on later starts the key is there and what was built stays.
  if (!SaveDataHelper::Instance().HasKey(LiveEventIdleIncome::KeyOf(key))) ForgetStore();
  // Comes after ForgetStore, which may just have changed what is saved.
  StoreProgressManager::Instance().ReloadAllStoreProgressData();
  energy_ = std::make_unique<LiveEventEnergy>(key);
  plot_ = std::make_unique<LiveEventPlot>(key);
  idleIncome_ = std::make_unique<LiveEventIdleIncome>(key);
  isEventStarted_ = true;
  // energy_ must exist by now, or ChangeEnery would put the amount back into the save. The saved
  // amount is cleared as it is paid out, so the next start doesn't pay it again.
  if (const int waiting = SaveDataHelper::Instance().GetInt(kWaitingEnergy, 0); waiting > 0) {
    SaveDataHelper::Instance().SetInt(kWaitingEnergy, 0);
    ChangeEnery(waiting, true, false);
  }
  // Posted last, so that listeners find the event's energy, plot and idle income ready.
  EventCenter::PostEvent<LiveEventStartEvent>();
}

void LiveEventManager::EndEvent() {
  isEventStarted_ = false;
  energy_ = nullptr;
  idleIncome_ = nullptr;
  shownPopupTypesAtStart_.clear();  // the next one welcomes the player, too
  // Read again before the event is posted: with isEventStarted_ false, MoneyKey and EventForAssets
  // look at previousEvent_, and listeners may ask for either.
  UpdateCurrentEvents();
  EventCenter::PostEvent<LiveEventEndEvent>();
}

void LiveEventManager::LookAtShop() {
  const bool isOpen = IsInEventShopPeriod();
  // The exchange stands left of the && so that isShopOpen_ is brought up to date on every look.
  // Open then closed posts once; closed then closed posts nothing.
  if (std::exchange(isShopOpen_, isOpen) && !isOpen) EventCenter::PostEvent<LiveEventShopEndEvent>();
}

// An event that goes on in the new calendar isn't interrupted.
void LiveEventManager::OnDataUpdated() {
  // Before that there is nothing to refresh, as CheckIfInit reads the calendar itself.
  if (!isInit_) return;
  const Event running = isEventStarted_ ? currentEvent_ : nullptr;
  UpdateCurrentEvents();
  // An equal save key means the same event, which goes on with its new row: a changed end date
  // counts from the next look. If the key is gone or another one is current, the event ends now.
  if (!running || (currentEvent_ && currentEvent_->EventSaveKey() == running->EventSaveKey())) return;
  currentEvent_ = running;
  EndEvent();
}

// Drops what belongs to the running event and tests all conditions again. If they hold, the loop
// starts the event at its next look; if not, the next entry to the overworld tries again.
void LiveEventManager::OnCleanReload() {
  if (isEventStarted_) EndEvent();
  isInit_ = false;
  CheckIfInit();
}

void LiveEventManager::OnFlightUpdate() {
  if (energy_) energy_->OnFlightUpdate();
}

bool LiveEventManager::IsInEventShopPeriod() const {
  return framework::ServerTimeHelper::Instance().IsServerTimeSynced() && previousEvent_ &&
         Calendar().IsInEventShopPeriod(*previousEvent_);
}

LiveEventManager::Event LiveEventManager::EventForAssets() const {
  const bool isInOldStore = previousEvent_ && previousEvent_->EventSaveKey() == storeOf_;
  // While nothing is on, the old event is preferred as long as its shop is open, the player is
  // still in its store, or no other is current. Once none of these holds, a current event that
  // still waits for its assets is the answer. The result can be null.
  const bool isOldOneOpen = IsInEventShopPeriod() || isInOldStore || !currentEvent_;
  return !isEventStarted_ && isOldOneOpen ? previousEvent_ : currentEvent_;
}

std::string LiveEventManager::CurrentEventName() const {
  const Event event = EventForAssets();
  return event ? event->EventName : "";
}

TimeSpan LiveEventManager::GetCurrentEventRemainingTime() const {
  return currentEvent_ ? currentEvent_->GetEventEndRemainTime() : TimeSpan();
}

TimeSpan LiveEventManager::GetNextEventStartRemainTime() const {
  return nextEvent_ ? nextEvent_->StartDate - ServerNow() : TimeSpan();
}

// ---- its money

std::string LiveEventManager::MoneyKey() const {
  // After the end the money left over is still that of the previous event, which its shop takes.
  // With neither event the key is empty, and the callers check for that.
  const Event& event = isEventStarted_ ? currentEvent_ : previousEvent_;
  return event ? event->EventSaveKey() : "";
}

int LiveEventManager::MoneyAmount() const {
  const std::string key = MoneyKey();
  return key.empty() ? 0 : LiveEventMoney(key).Amount();
}

int LiveEventManager::LifeTimeMoneyAmount() const {
  return isEventStarted_ ? LiveEventMoney(MoneyKey()).LifeTimeAmount() : 0;
}

void LiveEventManager::ChangeMoneyAmount(int amount, bool isNoAnim, bool updateUI) {
  const std::string key = MoneyKey();
  if (key.empty()) return BvDebug::LogError(kTag, "null money!");
  const LiveEventMoney money(key);
  isEventStarted_ ? money.Change(amount) : money.ChangeAfterEnd(amount);
  // The old amount is worked back from the new one: 120 after a change of 50 is shown as 70 to
  // 120. This relies on the whole change having been booked.
  if (updateUI) ShowChange(CurrencyType::LE_money, money.Amount() - amount, money.Amount(), isNoAnim);
}

int LiveEventManager::CurrentEventMoneyItemId() const {
  // Without assets this falls back to the ordinary money item, while the energy item below falls
  // back to an invalid id.
  return Assets() ? Assets()->moneyItemId : Constant::MONEY_ITEM_ID;
}

// ---- its energy

int LiveEventManager::TotalEnergy() const {
  return energy_ ? energy_->TotalEnergy() : 0;
}

bool LiveEventManager::IsFulEnergy() const {
  return energy_ && energy_->IsFullEnergy();
}

void LiveEventManager::ChangeEnery(int amount, bool isNoAnim, bool updateUI) {
  // Without an event a gain is saved for the next one, and a payment is only logged as an error.
  // KeepEnergy and this method call each other, but never in a circle: one hands over when energy_
  // is there, the other when it isn't.
  if (!energy_) return amount > 0 ? KeepEnergy(amount) : BvDebug::LogError(kTag, "null energy!");
  const int before = energy_->TotalEnergy();
  // A refused change, such as 5 out of 4, leaves the balance alone and shows nothing.
  if (!energy_->ChangeEnergy(amount) || !updateUI) return;
  ShowChange(CurrencyType::Energy, before, energy_->TotalEnergy(), isNoAnim);
}

void LiveEventManager::GainNodeUnlockEnergy() {
  // This gift stops at the limit; KeepEnergy has no such check, so what was bought can go above
  // it.
  if (!IsFulEnergy()) ChangeEnery(1, false, true);
}

void LiveEventManager::KeepEnergy(int amount) {
  if (energy_) return ChangeEnery(amount, false, true);
  SaveDataHelper& save = SaveDataHelper::Instance();
  // Adds to what already waits: 30 and then 20 make 50 at the next start.
  save.SetInt(kWaitingEnergy, save.GetInt(kWaitingEnergy, 0) + amount);
}

int LiveEventManager::CurrentEventEnergyItemId() const {
  return Assets() ? Assets()->energyItemId : Constant::INVALID_ID;
}

int LiveEventManager::GetNodeStoredCurrency(const std::string& nodeKey) const {
  // EndEvent doesn't drop plot_, so the amounts of the last event can be read and changed until
  // the next one starts.
  return plot_ ? plot_->GetStoredCurrency(nodeKey) : 0;
}
void LiveEventManager::StoreCurrencyToNode(const std::string& nodeKey, int amount) {
  if (plot_) plot_->StoreCurrency(nodeKey, amount);
}
void LiveEventManager::ResetNodeStoredCurrency() {
  if (plot_) plot_->Reset();
}

// ---- its pictures and popups

const LiveEventUIAssetReferences* LiveEventManager::Assets() const {
  return LiveEventAssetLoader::Instance().Find(CurrentEventName());
}

engine::IconRef LiveEventManager::GetIcon(LiveEventIconType type) const {
  return Assets() ? Assets()->GetIconAssetReference(type) : engine::IconRef();
}

void LiveEventManager::ShowPopup(const std::string& eventName, LiveEventPopupType type,
                                 engine::Callback<> onShow, engine::Callback<> onClose) {
  // Calls onClose even though nothing was shown, so that a caller who waits for the popup to close
  // can go on. The three methods below do the same when their event is missing.
  if (!UIManager::Instance()) return onClose();
  BasePopup::StampClickOpenTime();
  // Copies the callbacks, because the popup may be loaded only after this method has returned.
  const auto show = [=](const engine::Template& popup) {
    UIManager::Instance()->ShowRemotePopup(popup, onShow, onClose);
  };
  LiveEventAssetLoader::Instance().LoadLiveEventPopup(eventName, type,
                                                      {UIManager::Instance(), show, onClose});
}

void LiveEventManager::ShowCurrentEventPopup(LiveEventPopupType type, engine::Callback<> onShow,
                                             engine::Callback<> onClose) {
  // Asks for a started event, not just a current one: while its assets are awaited, it counts as
  // absent.
  if (!isEventStarted_) return onClose();
  ShowPopup(currentEvent_->EventName, type, std::move(onShow), std::move(onClose));
}
void LiveEventManager::ShowPreviousEventPopup(LiveEventPopupType type, engine::Callback<> onShow,
                                              engine::Callback<> onClose) {
  if (!previousEvent_) return onClose();
  ShowPopup(previousEvent_->EventName, type, std::move(onShow), std::move(onClose));
}
void LiveEventManager::ShowNextEventPopup(LiveEventPopupType type, engine::Callback<> onShow,
                                          engine::Callback<> onClose) {
  if (!nextEvent_) return onClose();
  ShowPopup(nextEvent_->EventName, type, std::move(onShow), std::move(onClose));
}

void LiveEventManager::ShowResult(const std::string& eventName, const LiveEventResult& result) {
  if (!UIManager::Instance()) return;
  BasePopup::StampClickOpenTime();
  // The result is copied, since the caller's own may be gone by the time the popup is loaded.
  const auto show = [result](const engine::Template& popup) {
    UIManager::Instance()->ShowEventResultPopup(popup, result);
  };
  LiveEventAssetLoader::Instance().LoadLiveEventPopup(eventName, LiveEventPopupType::Result,
                                                      {UIManager::Instance(), show});
}

// ---- what the player did

bool LiveEventManager::IsRegistered() const {
  return nextEvent_ &&
         SaveDataHelper::Instance().GetBool(nextEvent_->EventSaveKey() + "_IsRegistered", false);
}

void LiveEventManager::SaveRegisterLiveEvent() {
  if (!nextEvent_) return;
  SaveDataHelper::Instance().SetBool(nextEvent_->EventSaveKey() + "_IsRegistered", true);
  // CheckIfInit may have run before he registered and set no reminder, so it is done here.
  RemindOfNextEvent();
}

void LiveEventManager::RemindOfNextEvent() {
  auto* user = ApplicationUserDetect::Instance();
  // IsRegistered is false without a next event, so nextEvent_ can be used below. It also returns
  // before remindedOf_ is set, which leaves a later registration free to set the reminder.
  if (!user || !IsRegistered()) return;
  // Remembers the key and compares it with the one before, so repeated calls, as after a clean
  // reload, add one notification for an event and not several.
  if (std::exchange(remindedOf_, nextEvent_->EventSaveKey()) == nextEvent_->EventSaveKey()) return;
  user->AddNotificationCallback(static_cast<int>(GetNextEventStartRemainTime().TotalSeconds()),
                                LocalizationHelperBase::GetText(nextEvent_->EventName),
                                LocalizationHelperBase::GetText(nextEvent_->MessageKey()));
}

int LiveEventManager::CurrentEventPlayCount() const {
  return currentEvent_ ? SaveDataHelper::Instance().GetInt(currentEvent_->EventSaveKey() + "_count", 0) : 0;
}

bool LiveEventManager::IfStoreComplete() const {
  const SaveDataManager& player = SaveDataManager::Instance();
  // Owning the whole store isn't enough: the event's head and outfit rewards must both be
  // unlocked.
  return currentEvent_ && StoreProgressManager::Instance().GetStoreProgress(MapName::LiveEvent) == 1 &&
         ValueOf(player.UnlockedHeadIds(), currentEvent_->headRewardId) &&
         ValueOf(player.UnlockedOutfitIds(), currentEvent_->outfitRewardId);
}

void LiveEventManager::LogEnterStore() {
  const int count = CurrentEventPlayCount() + 1;
  if (currentEvent_) {
    // More than a log: this is what makes CanStartEvent hold back another event while he is
    // inside.
    storeOf_ = currentEvent_->EventSaveKey();
    SaveDataHelper::Instance().SetInt(storeOf_ + "_count", count);
  }
  Localytics::Log_LE_EnterStore(CurrentEventName(), count);
}

void LiveEventManager::LogExitStore() {
  // Lets an event that waited for him to leave start at the next look.
  storeOf_.clear();
  Localytics::Log_LE_ExitStore(CurrentEventName());
}

namespace {

void LogVisit(OnChangePlaceEvent& event) {
  if (event.To == LoadSceneType::LiveEvent) {
    LiveEventManager::Instance().LogEnterStore();
  } else if (event.From == LoadSceneType::LiveEvent) {
    LiveEventManager::Instance().LogExitStore();
  }
}
// Keeps storeOf_ in step with where the player is; without it the store's visits would be neither
// counted nor noticed by CanStartEvent.
const framework::Hears<OnChangePlaceEvent, &LogVisit> logsVisit;

}  // namespace

}  // namespace game
