#pragma once

#include <memory>
#include <set>
#include <string>

#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"
#include "engine/scene/FrameTask.h"
#include "engine/ui/Icon.h"
#include "framework/Singleton.h"
#include "game/liveevents/LiveEventIdleIncome.h"
#include "game/liveevents/LiveEventMoney.h"
#include "game/liveevents/LiveEventPlot.h"
#include "game/terms/LiveEventIconType.h"
#include "game/terms/LiveEventPopupType.h"

namespace game {

class LiveEventEnergy;
struct LiveEventData;
struct LiveEventResult;
struct LiveEventUIAssetReferences;

// Stores that are open for some days only. It looks at the calendar once a second: an event begins when its
// time has come and all that it needs is there. When it is over, its shop stays open for a day, where what is
// left of its money can be spent.
class LiveEventManager : public framework::Singleton<LiveEventManager> {
 public:
  using Event = std::shared_ptr<const LiveEventData>;

  // Does nothing before the player has come far enough and the backend's clock is known, nor on weak devices.
  void CheckIfInit();

  // ---- the calendar; none where there is no such event
  bool IsEventStarted() const { return isEventStarted_; }
  // Also while it waits for what it needs.
  const Event& CurrentEventData() const { return currentEvent_; }
  const Event& PreviousEventData() const { return previousEvent_; }
  const Event& NextEventData() const { return nextEvent_; }
  // It is over, and what was earned can still be spent.
  bool IsInEventShopPeriod() const;
  // The one that is on, or whose shop is open; empty when there was none.
  Event EventForAssets() const;
  std::string CurrentEventName() const;
  engine::TimeSpan GetCurrentEventRemainingTime() const;
  engine::TimeSpan GetNextEventStartRemainTime() const;

  // ---- the event's own money, with which its store pays
  int MoneyAmount() const;
  // All that was earned during the event, which is the player's score.
  int LifeTimeMoneyAmount() const;
  void ChangeMoneyAmount(int amount, bool isNoAnim, bool updateUI);
  int CurrentEventMoneyItemId() const;

  // ---- its energy, which most things in its store are paid with
  int TotalEnergy() const;
  bool IsFulEnergy() const;
  void ChangeEnery(int amount, bool isNoAnim, bool updateUI);
  void GainNodeUnlockEnergy();
  // What was paid for with real money: it waits for the next event when there is none now.
  void KeepEnergy(int amount);
  int CurrentEventEnergyItemId() const;
  // What was paid for a node so far.
  int GetNodeStoredCurrency(const std::string& nodeKey) const;
  void StoreCurrencyToNode(const std::string& nodeKey, int amount);
  void ResetNodeStoredCurrency();

  // What its store has earned while the player was elsewhere; none without an event.
  const LiveEventIdleIncome* IdleIncome() const { return idleIncome_.get(); }

  // ---- its pictures and popups; without an event there is no picture, and a popup closes at once
  const LiveEventUIAssetReferences* Assets() const;
  engine::IconRef GetIcon(LiveEventIconType type) const;
  void ShowPopup(const std::string& eventName, LiveEventPopupType type, engine::Callback<> onShow = {},
                 engine::Callback<> onClose = {});
  void ShowCurrentEventPopup(LiveEventPopupType type, engine::Callback<> onShow = {},
                             engine::Callback<> onClose = {});
  void ShowPreviousEventPopup(LiveEventPopupType type, engine::Callback<> onShow = {},
                              engine::Callback<> onClose = {});
  void ShowNextEventPopup(LiveEventPopupType type, engine::Callback<> onShow = {},
                          engine::Callback<> onClose = {});

  void ShowResult(const std::string& eventName, const LiveEventResult& result);

  // ---- what the player did
  // He wants to be told when the next event begins.
  void SaveRegisterLiveEvent();
  bool IsRegistered() const;
  int CurrentEventPlayCount() const;
  // He has all that the store sells and both things to wear.
  bool IfStoreComplete() const;
  void LogEnterStore();
  void LogExitStore();

  // The first time in this run: what the game shows by itself, it shows once.
  bool IsShownFirst(LiveEventPopupType type) { return shownPopupTypesAtStart_.insert(type).second; }
  bool WasShown(LiveEventPopupType type) const { return shownPopupTypesAtStart_.contains(type); }

  LiveEventManager();
  ~LiveEventManager() override;

 protected:
  void Initialize() override;

 private:
  engine::FrameTask Watch();
  void Look();
  bool CanStartEvent() const;
  void StartEvent();
  void EndEvent();
  void LookAtShop();
  void UpdateCurrentEvents();
  void OnDataUpdated();
  void OnCleanReload();
  void OnFlightUpdate();
  void RemindOfNextEvent();
  std::string MoneyKey() const;

  bool isInit_ = false;
  bool isEventStarted_ = false;
  bool isShopOpen_ = false;
  std::set<LiveEventPopupType> shownPopupTypesAtStart_;
  Event previousEvent_;
  Event currentEvent_;
  Event nextEvent_;
  std::string storeOf_;                      // the save key of the event whose store the player is in
  std::string remindedOf_;                   // and of the one that he will be reminded of
  std::unique_ptr<LiveEventEnergy> energy_;  // while the event is on
  std::unique_ptr<LiveEventPlot> plot_;
  std::unique_ptr<LiveEventIdleIncome> idleIncome_;
  engine::TaskHandle watch_;
};

}  // namespace game
