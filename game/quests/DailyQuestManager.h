#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "game/quests/DailyQuestConfigTable.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/UnlockType.h"

namespace game {

struct OnCollectCashRegisterMoney;
struct OnCustomerPayEvent;
struct OnNodeUnlockEvent;
struct OnStockShelves;
struct OnUpgradeEvent;

// What there is to do today: up to two easy quests, two of medium difficulty and a hard one, each of another
// type. They are drawn from what the store offers when the day begins, and so only inside of one; and they
// are others than those of the day before, as far as it has others.
class DailyQuestManager : public MonoSingleton<DailyQuestManager> {
 public:
  using Quest = DailyQuestConfigTable::Row;

  static engine::FieldList<DailyQuestManager> Fields() { return {}; }

  // Brings today's quests, once they can be had. May be called whenever that could have changed.
  void Init();
  bool IsInit() const { return isInit_; }
  engine::DateTime NextDay() const { return nextDay_; }

  // ---- by their places, from 0 on
  int SlotNum() const { return static_cast<int>(todayQuests_.size()); }
  int QuestNum() const;                      // without those that the game no longer knows
  Quest GetTodayQuestData(int index) const;  // none outside, and for such a one
  int Progress(int index) const;
  bool IsComplete(int index) const;
  bool IsClaimed(int index) const;
  // What has to be bought for it; -1 for a quest of another type.
  static int TargetItem(DailyQuestType type);
  // How much of it is to be done. A sum of cash is as much work in each store.
  static int Goal(const DailyQuestData& quest);

  // Gives what the quest is worth. False when it isn't done, or was paid already.
  bool Claim(int index);
  bool IsDayComplete() const;
  // Gives the gems for all of them, once. A day without quests is complete, too.
  bool ClaimDay();

  // Of a quest, or of the whole day.
  bool IsRewardWaiting() const;
  // That, or quests that he hasn't looked at.
  bool HasNews() const;

  void OnCreated() override;

 private:
  static bool IsPossible();
  static bool IsSetOfToday();
  void StartDay();
  void RefreshDailyQuests();
  void ResumeDailyQuests();
  void DrawNewQuests(const std::vector<Quest>& before);
  void DrawQuests();
  void DrawTargets() const;
  std::vector<Quest> GetAvailableQuests(Difficulty difficulty) const;
  void GetRandomQuest(std::vector<Quest>& quests);
  bool IsQuestTypeDuplicate(DailyQuestType type) const;
  engine::FrameTask RefreshAtMidnight();
  void StartAgain();

  void UpdateQuestProgress(DailyQuestType type, int changeAmount);
  void OnNodeUnlock(OnNodeUnlockEvent& event);
  void OnUpgrade(OnUpgradeEvent& event);
  void OnCustomerPay(OnCustomerPayEvent& event);
  void OnCollectCash(OnCollectCashRegisterMoney& event);
  void OnStock(OnStockShelves& event);
  void OnCarServed() { UpdateQuestProgress(DailyQuestType::CarOrder, 1); }
  void OnMade() { UpdateQuestProgress(DailyQuestType::MakeProducts, 1); }

  bool isInit_ = false;
  engine::DateTime nextDay_;
  std::vector<Quest> todayQuests_;
  engine::TaskHandle refreshTask_;
};

}  // namespace game
