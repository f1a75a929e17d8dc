/*
 * Draws up to five quests a day, keeps them in the save and counts what the player does for them.
 * Init runs when the server clock is ready, after midnight and after another save was applied, and
 * either draws a new set or takes up the saved one; the first time it also starts the day's
 * handlers. A slot number means the same in todayQuests_ and in the saved lists of types,
 * difficulties, progress and claims, so their order must not change during the day. Game events
 * end in UpdateQuestProgress, while Claim and ClaimDay pay out.
 */
#include "game/quests/DailyQuestManager.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/CashReward.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/pass/PassEvents.h"
#include "game/popups/SideMenu.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestEvents.h"
#include "game/quests/QuestProperties.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveTogether.h"
#include "game/save/ServerNow.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/Income.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::ServerTimeHelper;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<DailyQuestManager> registeredDailyQuestManager;

// The day that the saved quests are of. Saves from before there was this key don't have it.
const SavedValue<engine::DateTime> questDate{"TodayQuestDate"};

// As many as DrawQuests asks for: 2 easy, 2 medium and 1 hard. The saved progress and claims have
// this length even if fewer quests were found.
constexpr int kSlots = 5;
constexpr std::string_view kSource = "daily_quest_pop_up";

engine::DateTime Now() {
  return ServerNow();
}
engine::DateTime Tomorrow() {
  return Now().Date() + engine::TimeSpan::FromDays(1);
}

// What has to be bought for a quest of that type, and where that is saved.
struct Target {
  UnlockType kind;
  // Points to the saved value instead of holding a number, so that DrawTargets can write through
  // it and TargetItem read.
  const SavedValue<int>* item;
};
std::optional<Target> TargetOf(DailyQuestType type) {
  switch (type) {
    case DailyQuestType::PurchaseField: return Target{UnlockType::Field, &Saved::TodayPurchaseFieldTypeId};
    case DailyQuestType::PurchaseStand: return Target{UnlockType::Stand, &Saved::TodayPurchaseStandTypeId};
    case DailyQuestType::PurchaseMachine:
      return Target{UnlockType::Machine, &Saved::TodayPurchaseMachineTypeId};
    default: return {};
  }
}

// Nobody can do more than there is to do.
bool IsOffered(const DailyQuestData& quest) {
  const DailyQuestType type = quest.Type;
  // With 4 upgrades left a quest for 5 isn't offered.
  const auto hasUpgrades = [&quest](UpgradeCategory category) {
    return MapUpgradeConfigTable::Instance().UpgradesLeft(category) >= quest.QuestCount;
  };
  const IQuestPlaces& places = IQuestPlaces::Current();
  switch (type) {
    case DailyQuestType::PurchaseField:
    case DailyQuestType::PurchaseStand:
    case DailyQuestType::PurchaseMachine: return places.HasBuyable(TargetOf(type)->kind);
    case DailyQuestType::UpgradeWorker: return hasUpgrades(UpgradeCategory::Worker);
    case DailyQuestType::UpgradeAnimal: return hasUpgrades(UpgradeCategory::Animal);
    case DailyQuestType::UpgradeMachine: return hasUpgrades(UpgradeCategory::Machine);
    case DailyQuestType::CarOrder: return places.HasCarOrders();
    case DailyQuestType::CollectCash:
    case DailyQuestType::StockShelves:
    case DailyQuestType::SellGoods:
    case DailyQuestType::MakeProducts: return true;
    case DailyQuestType::Invalid: break;
  }
  return false;
}

Income RewardOf(const DailyQuestData& quest) {
  Income reward{.Source = std::string(kSource), .ItemId = "daily_quest_reward"};
  switch (quest.RewardType) {
    case DailyQuestRewardType::Money: reward.Money = quest.Reward(); break;
    case DailyQuestRewardType::RvTicket: reward.Tickets = quest.Reward(); break;
    case DailyQuestRewardType::Gem: reward.Gems = quest.Reward(); break;
    case DailyQuestRewardType::Invalid: break;
  }
  return reward;
}

// What of it the player had the day before. The same task again bores him more than another of its type.
int CountKnown(const std::vector<DailyQuestManager::Quest>& quests,
               const std::vector<DailyQuestManager::Quest>& before) {
  // Types don't repeat within a drawn set of five, so matches of type alone come to 5 at most and
  // one same task outweighs them. One same task and two same types make 12.
  constexpr int kSameTask = 10;
  int known = 0;
  for (const auto& quest : quests) {
    for (const auto& old : before) {
      // The old set comes from the save and may have empty slots; the new one is freshly drawn and
      // has none.
      if (old && old->Type == quest->Type) known += old->Difficulty == quest->Difficulty ? kSameTask : 1;
    }
  }
  return known;
}

template <class T>
T At(const std::vector<T>& list, int index) {
  // Outside the list the answer is the empty value: no quest, 0 or false. So callers may ask for
  // any index, also when a saved list is shorter than expected.
  return index >= 0 && index < static_cast<int>(list.size()) ? list[static_cast<size_t>(index)] : T();
}

}  // namespace

// ---- the day

void DailyQuestManager::OnCreated() {
  MonoSingleton::OnCreated();
  // A surplus object must not register anything, or each event would be counted by both.
  if (Instance() != this) return;
  engine::Facts::Add("quests", *this, [] { return std::to_string(Saved::TodayQuestCompleteNum()); });
  engine::Facts::Add("quest_list", *this, [this] {
    std::string list;
    for (int i = 0; i < SlotNum(); ++i) {
      const Quest quest = GetTodayQuestData(i);
      if (quest) list += engine::Format("{0}:{1}/{2} ", quest->Type, Progress(i), Goal(*quest));
    }
    return list;
  });
  EventCenter::RegisterEvent<OnCloudSaveAppliedEvent, &DailyQuestManager::StartAgain>(this);
  ServerTimeHelper::Instance().WaitServerTimeReady(
      [self = engine::Ref<DailyQuestManager>::Cast(this)] {  // the store may have been there before the clock
        // The clock may be ready only after this object is gone.
        if (self) self->Init();
      });
}

bool DailyQuestManager::IsPossible() {
  return EnableFeatureTable::EnableDailyQuest() && ServerTimeHelper::Instance().IsServerTimeSynced() &&
         Saved::IsDailyQuestUnlocked();
}

bool DailyQuestManager::IsSetOfToday() {
  const engine::DateTime date = questDate();
  // A default date means that the save has none. Then the set passes for today's unless the login
  // day says isFirst or no day of quests was ever started on this save.
  if (date != engine::DateTime()) return date == Now().Date();
  return !LoginDay::Today().isFirst && !Saved::IsFirstDailyQuests();
}

// May be called again at any time. An old set is replaced only in a store, because what can be
// offered depends on it; elsewhere the call ends without a change. A set of today is read from the
// save only before the first start, later it is already in todayQuests_.
void DailyQuestManager::Init() {
  if (!IsPossible()) return;
  if (!IsSetOfToday()) {
    if (!IQuestPlaces::Current().IsInStore()) return;
    RefreshDailyQuests();
  } else if (!isInit_) {
    ResumeDailyQuests();
  }
  if (!isInit_) StartDay();
}

// Must run only once, for which Init checks isInit_: a second run would register the handlers
// again and count everything double.
void DailyQuestManager::StartDay() {
  // The task reads nextDay_ to know how long to sleep, so it is set first.
  nextDay_ = Tomorrow();
  StartTask(refreshTask_, RefreshAtMidnight());
  Saved::IsFirstDailyQuests.Set(false);
  EventCenter::RegisterEvent<OnNodeUnlockEvent, &DailyQuestManager::OnNodeUnlock>(this);
  EventCenter::RegisterEvent<OnUpgradeEvent, &DailyQuestManager::OnUpgrade>(this);
  EventCenter::RegisterEvent<OnCompleteCarDelivery, &DailyQuestManager::OnCarServed>(this);
  EventCenter::RegisterEvent<OnCustomerPayEvent, &DailyQuestManager::OnCustomerPay>(this);
  EventCenter::RegisterEvent<OnCollectCashRegisterMoney, &DailyQuestManager::OnCollectCash>(this);
  EventCenter::RegisterEvent<OnStockShelves, &DailyQuestManager::OnStock>(this);
  EventCenter::RegisterEvent<OnProductMade, &DailyQuestManager::OnMade>(this);
  // Set before the event goes out, so that whoever reacts to it by calling Init doesn't start the
  // day again.
  isInit_ = true;
  EventCenter::PostEvent<OnDailyQuestInit>();
  SideMenu::Refresh();
}

// Another save has taken the place of this one, with quests of its own.
void DailyQuestManager::StartAgain() {
  // Once started, Init doesn't read a set of today from the save, so the quests of the former save
  // would go on under the progress of the new one.
  if (isInit_) ResumeDailyQuests();
  Init();
}

// Somewhere else than in a store the new quests wait until the player comes to one.
engine::FrameTask DailyQuestManager::RefreshAtMidnight() {
  while (true) {
    // One second past midnight: at 23:59:30 it sleeps for 31 seconds.
    co_await engine::RealSeconds((nextDay_ - Now()).TotalSeconds() + 1);
    if (Now() < nextDay_) continue;  // the clock was put right meanwhile
    // Moved on even if Init then has to wait for a store. Otherwise the time left would be used up
    // already, and the loop would hardly sleep any more.
    nextDay_ = Tomorrow();
    Init();
  }
}

// ---- which quests

void DailyQuestManager::RefreshDailyQuests() {
  // After a restart todayQuests_ is still empty, so the last set is fetched from the save to have
  // something to compare with. This must happen before the new lists are written over it.
  ResumeDailyQuests();
  const std::vector<Quest> before = std::exchange(todayQuests_, {});
  SaveTogether([&] {
    questDate.Set(Now().Date());
    // -1 stands for no target. DrawTargets fills in again those that the new quests need.
    Saved::TodayPurchaseFieldTypeId.Set(-1);
    Saved::TodayPurchaseStandTypeId.Set(-1);
    Saved::TodayPurchaseMachineTypeId.Set(-1);
    Saved::IsTodayRewardClaimed.Set(std::vector<bool>(kSlots, false));
    Saved::TodayQuestProgress.Set(std::vector<int>(kSlots, 0));
    // Goal works out the cash quest by this store for as long as the set lasts.
    Saved::TodayQuestStore.Set(Saved::CurrentMap());
    Saved::TodayQuestCompleteNum.Set(0);
    Saved::IsTodayQuestCompleteRewardClaimed.Set(false);
    Saved::IsNewDailyQuestAvailable.Set(true);

    // The targets follow from the types drawn, so the quests come first.
    DrawNewQuests(before);
    DrawTargets();

    std::vector<DailyQuestType> types;
    std::vector<Difficulty> difficulties;
    for (const Quest& quest : todayQuests_) {
      types.push_back(quest->Type);
      difficulties.push_back(quest->Difficulty);
    }
    // These two are enough to find a row again, as the table has each pair only once. Counts and
    // rewards aren't saved but read from the table.
    Saved::TodayQuestTypes.Set(types);
    Saved::TodayQuestDifficulties.Set(difficulties);
  });
  // The first set after a start is announced by StartDay, with another event.
  if (isInit_) EventCenter::PostEvent<OnDailyQuestRefresh>();
}

void DailyQuestManager::ResumeDailyQuests() {
  todayQuests_.clear();
  const std::vector<DailyQuestType> types = Saved::TodayQuestTypes();
  const std::vector<Difficulty> difficulties = Saved::TodayQuestDifficulties();
  // Goes as far as the shorter list, since a quest needs both halves.
  for (size_t i = 0; i < std::min(types.size(), difficulties.size()); ++i) {
    // A pair that the table doesn't have gives an empty slot. It is kept, because the quests after
    // it would otherwise slip onto the progress and claims of their neighbours.
    todayQuests_.push_back(DailyQuestConfigTable::Instance().GetQuestData(difficulties[i], types[i]));
  }
}

// Draws 40 whole sets and keeps the one that has least in common with the set before. On a tie the
// earlier one stays: of sets that score 10, 2 and 2 the second is kept.
void DailyQuestManager::DrawNewQuests(const std::vector<Quest>& before) {
  constexpr int kDraws = 40;
  DrawQuests();
  for (int i = 1; i < kDraws; ++i) {
    // The best set up to now, put back if the next draw isn't better.
    const std::vector<Quest> newest = todayQuests_;
    DrawQuests();
    if (CountKnown(todayQuests_, before) >= CountKnown(newest, before)) todayQuests_ = newest;
  }
}

// No type comes twice in a set: the list for each difficulty leaves out the types drawn for the
// easier ones, the table has a type only once per difficulty, and GetRandomQuest takes out what it
// has drawn. UpdateQuestProgress relies on this.
void DailyQuestManager::DrawQuests() {
  const std::pair<Difficulty, int> draws[] = {
      {Difficulty::Easy, 2}, {Difficulty::Medium, 2}, {Difficulty::Hard, 1}};
  todayQuests_.clear();
  for (const auto& [difficulty, num] : draws) {
    std::vector<Quest> offered = GetAvailableQuests(difficulty);
    for (int i = 0; i < num; ++i) GetRandomQuest(offered);
  }
}

void DailyQuestManager::DrawTargets() const {
  for (const Quest& quest : todayQuests_) {
    const auto target = TargetOf(quest->Type);
    // If the store has nothing to pick, the target is -1 and the title shows the number instead of
    // a good.
    if (target) target->item->Set(IQuestPlaces::Current().PickBuyable(target->kind).value_or(-1));
  }
}

std::vector<DailyQuestManager::Quest> DailyQuestManager::GetAvailableQuests(Difficulty difficulty) const {
  // There is always a list here, as DrawQuests asks only for Easy, Medium and Hard.
  std::vector<Quest> quests = *DailyQuestConfigTable::Instance().GetQuestList(difficulty);
  std::erase_if(
      quests, [this](const Quest& quest) { return IsQuestTypeDuplicate(quest->Type) || !IsOffered(*quest); });
  return quests;
}

bool DailyQuestManager::IsQuestTypeDuplicate(DailyQuestType type) const {
  return std::ranges::any_of(todayQuests_, [type](const Quest& quest) { return quest->Type == type; });
}

void DailyQuestManager::GetRandomQuest(std::vector<Quest>& quests) {
  // Too few on offer make the set shorter; nothing from another difficulty steps in.
  if (quests.empty()) return;
  const auto drawn = quests.begin() + engine::Random::Shared().Range(0, static_cast<int>(quests.size()));
  // Taken over before the erase, after which the iterator no longer leads to it.
  todayQuests_.push_back(*drawn);
  quests.erase(drawn);
}

// ---- by their places

int DailyQuestManager::QuestNum() const {
  return static_cast<int>(std::ranges::count_if(todayQuests_, [](const Quest& quest) { return !!quest; }));
}
DailyQuestManager::Quest DailyQuestManager::GetTodayQuestData(int index) const {
  return At(todayQuests_, index);
}
int DailyQuestManager::Progress(int index) const {
  return At(Saved::TodayQuestProgress(), index);
}
bool DailyQuestManager::IsComplete(int index) const {
  const Quest quest = GetTodayQuestData(index);
  return quest && Progress(index) >= Goal(*quest);
}
bool DailyQuestManager::IsClaimed(int index) const {
  return At(Saved::IsTodayRewardClaimed(), index);
}
int DailyQuestManager::TargetItem(DailyQuestType type) {
  const auto target = TargetOf(type);
  return target ? (*target->item)() : -1;
}
// By the store that the day began in: whoever opens another one meanwhile isn't farther from his goal.
int DailyQuestManager::Goal(const DailyQuestData& quest) {
  // Only collected cash is scaled to a store; 3 car orders are 3 everywhere.
  const bool isCash = quest.Type == DailyQuestType::CollectCash;
  return isCash ? CashReward::WorthIn(Saved::TodayQuestStore(), quest.QuestCount) : quest.QuestCount;
}

// ---- rewards

bool DailyQuestManager::Claim(int index) {
  const Quest quest = GetTodayQuestData(index);
  // IsComplete is false for an empty slot and is asked first, so the reward type is never read
  // through a null quest.
  if (!IsComplete(index) || IsClaimed(index) || quest->RewardType == DailyQuestRewardType::Invalid) {
    return false;
  }
  const Income reward = RewardOf(*quest);
  reward.Tell(IAPLoggingState::Attempt);
  // Reward and mark belong in one save. Apart from each other, a stop in between could leave a
  // reward that can be claimed again, or a mark without its reward.
  SaveTogether([&] {
    reward.Give();
    Saved::IsTodayRewardClaimed.Change(
        [index](std::vector<bool>& claimed) { claimed[static_cast<size_t>(index)] = true; });
    Saved::TodayQuestCompleteNum.Set(Saved::TodayQuestCompleteNum() + 1);
    EventCenter::PostEvent(OnClaimDailyQuestTaskReward{.Difficulty = quest->Difficulty});
  });
  SideMenu::Refresh();
  return true;
}

bool DailyQuestManager::IsDayComplete() const {
  // Counts the quests whose reward was taken, as only Claim raises the number. Reaching the goals
  // isn't enough.
  return Saved::TodayQuestCompleteNum() >= QuestNum();
}

bool DailyQuestManager::ClaimDay() {
  // The mark is cleared only with a new set, so this reward comes once for each.
  if (!IsDayComplete() || Saved::IsTodayQuestCompleteRewardClaimed()) return false;
  const Income reward{.Source = std::string(kSource),
                      .ItemId = "daily_quest_complete_reward",
                      .Gems = GameConfigTable::DailyQuestGemReward()};
  reward.Tell(IAPLoggingState::Attempt);
  SaveTogether([&reward] {
    reward.Give();
    Saved::IsTodayQuestCompleteRewardClaimed.Set(true);
  });
  EventCenter::PostEvent<OnClaimDailyQuestCompleteReward>();
  SideMenu::Refresh();
  return true;
}

bool DailyQuestManager::IsRewardWaiting() const {
  for (int i = 0; i < SlotNum(); ++i) {
    if (IsComplete(i) && !IsClaimed(i)) return true;
  }
  return IsDayComplete() && !Saved::IsTodayQuestCompleteRewardClaimed();
}
bool DailyQuestManager::HasNews() const {
  return IsRewardWaiting() || Saved::IsNewDailyQuestAvailable();
}

// ---- what counts

void DailyQuestManager::UpdateQuestProgress(DailyQuestType type, int changeAmount) {
  const auto quest = std::ranges::find_if(
      todayQuests_, [type](const Quest& candidate) { return candidate && candidate->Type == type; });
  // Most events concern a type that isn't among today's quests, or may do so, and end here.
  if (quest == todayQuests_.end()) return;
  const auto slot = static_cast<size_t>(quest - todayQuests_.begin());
  std::vector<int> progress = Saved::TodayQuestProgress();
  // Only reported: counting goes on for a slot that still has its place in the list.
  if (progress.size() < todayQuests_.size()) {
    framework::BvDebug::LogErrorFormat("DailyQuestManager",
                                       "Quest num not match! today quest:{0}, progress:{1}",
                                       todayQuests_.size(), progress.size());
  }
  const int goal = Goal(**quest);
  // After the goal is reached nothing is saved or posted any more, however often the event comes.
  if (slot >= progress.size() || progress[slot] >= goal) return;
  // Counts only up to the goal: at 8 of 10 an amount of 5 adds 2.
  progress[slot] += std::min(changeAmount, goal - progress[slot]);
  // Saved before the event, because DailyQuestElement reads the progress back from the save when
  // it hears of it.
  Saved::TodayQuestProgress.Set(progress);
  EventCenter::PostEvent(
      OnDailyQuestProgressUpdate{.TaskIndex = static_cast<int>(slot), .CurrProgress = progress[slot]});
}

void DailyQuestManager::OnNodeUnlock(OnNodeUnlockEvent& event) {
  for (const DailyQuestType type :
       {DailyQuestType::PurchaseField, DailyQuestType::PurchaseStand, DailyQuestType::PurchaseMachine}) {
    // Only the very item drawn for the day counts, not another of its kind.
    if (event.UnlockType == TargetOf(type)->kind && event.ItemTypeId == TargetItem(type)) {
      UpdateQuestProgress(type, 1);
    }
  }
}

void DailyQuestManager::OnUpgrade(OnUpgradeEvent& event) {
  switch (event.Category) {
    case UpgradeCategory::Worker: return UpdateQuestProgress(DailyQuestType::UpgradeWorker, 1);
    case UpgradeCategory::Animal: return UpdateQuestProgress(DailyQuestType::UpgradeAnimal, 1);
    case UpgradeCategory::Machine: return UpdateQuestProgress(DailyQuestType::UpgradeMachine, 1);
    // There is no quest for upgrades of the player himself.
    case UpgradeCategory::Player: break;
  }
}

void DailyQuestManager::OnCustomerPay(OnCustomerPayEvent& event) {
  // Goes by the number of goods, so one customer with 3 of them brings 3.
  UpdateQuestProgress(DailyQuestType::SellGoods, event.ItemNum);
}
void DailyQuestManager::OnCollectCash(OnCollectCashRegisterMoney& event) {
  // An amount of money, like the goal of this type.
  UpdateQuestProgress(DailyQuestType::CollectCash, event.CollectedMoney);
}
void DailyQuestManager::OnStock(OnStockShelves& event) {
  UpdateQuestProgress(DailyQuestType::StockShelves, event.StockingNum);
}

}  // namespace game
