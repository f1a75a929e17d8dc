#include "game/pass/BattlePassManager.h"

#include <algorithm>
#include <array>

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/ServerTimeHelper.h"
#include "game/gacha/GachaData.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/UpgradeManager.h"
#include "game/pass/BattlePassConfigTable.h"
#include "game/pass/BattlePassMedalAnimationLoader.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/BattlePassUiManager.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/Purse.h"
#include "game/save/SaveTogether.h"
#include "game/save/ServerNow.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using enum BattlePassRewardType;
using framework::EventCenter;
using framework::ServerTimeHelper;
using Config = BattlePassConfigTable;
namespace Saved = PlayerPrefsProperties;

// In which what was reached is given: all of a kind together.
constexpr std::array kOrder{CASH,       GEM,     SKIP_IT, NANO_TOKEN, MOVE_SPEED, STACK_UPGRADE,
                            OUTFIT_BOX, PET_BOX, OUTFIT,  HEAD,       PET};

const BattlePassRewardTrackConfigTable& Tracks() {
  return BattlePassRewardTrackConfigTable::Instance();
}
int Medals() {
  return Saved::BattlePassTrackMedals();
}
// How many levels are reached.
int ReachedNum() {
  int num = 0;
  while (num < Tracks().RewardTrackNum() && BattlePassManager::IsReached(num)) ++num;
  return num;
}

bool IsItem(BattlePassRewardType type) {
  return type == HEAD || type == OUTFIT || type == PET;
}
const SavedValue<std::vector<int>>& Claimed(bool isPremium) {
  return isPremium ? Saved::BattlePassPremiumReceivedRewards : Saved::BattlePassF2PReceivedRewards;
}

engine::DateTime Now() {
  return ServerNow();
}
int SeasonLength() {
  return std::max(1, Config::ResetDayInterval());
}
// Seasons are counted from the date in the configuration, and end at the time of day at which they began.
engine::DateTime NextReset() {
  const int length = SeasonLength();
  const int days = (Now() - Config::BattlePassStartDate()).Days();
  return Now() + engine::TimeSpan::FromDays(length - days % length);
}

}  // namespace

void BattlePassManager::Initialize() {
  EventCenter::RegisterEvent<CleanReloadEvent, &BattlePassManager::OnCleanReload>(this);
  engine::Facts::Add("medals", *this, [] { return std::to_string(Medals()); });
  engine::Facts::Add("pass_level", *this, [] { return std::to_string(ReachedNum()); });
  engine::Facts::Add("premium", *this, [] { return Saved::HasBattlePassPremium() ? "yes" : "no"; });
  engine::Facts::Add("season", *this, [this] { return std::to_string(SeasonNumber()); });
}

void BattlePassManager::Init() {
  if (isInit_ || !EnableFeatureTable::EnableBattlePass() || Tracks().RewardTrackNum() == 0) return;
  isInit_ = true;
  EventCenter::RegisterEvent<OnNodeUnlockEvent, &BattlePassManager::OnNodeUnlock>(this);
  EventCenter::RegisterEvent<OnCompleteCarDelivery, &BattlePassManager::OnCarServed>(this);
  EventCenter::RegisterEvent<OnClaimDailyQuestTaskReward, &BattlePassManager::OnQuestClaimed>(this);
  WaitForClock();
}

void BattlePassManager::OnCleanReload() {
  if (!isInit_) return Init();
  engine::Component::StopTask(countDownTask_);
  WaitForClock();
}

// ---- how far the player is

bool BattlePassManager::IsReached(int track) {
  const auto level = Tracks().GetRewardTrack(track);
  return level && Medals() >= level->RequireMedals;
}
int BattlePassManager::CurrentRewardTrackIndex() const {
  return std::min(ReachedNum(), Tracks().RewardTrackNum() - 1);
}
bool BattlePassManager::isMaxLevel() const {
  return Medals() >= Tracks().MaxMedalNum();
}

float BattlePassManager::GetCurrentLevelProgress() const {
  if (!isInit_) return 0;
  const int current = CurrentRewardTrackIndex();
  const int from = current == 0 ? 0 : Tracks().GetRewardTrack(current - 1)->RequireMedals;
  const int to = Tracks().GetRewardTrack(current)->RequireMedals;
  return std::clamp(static_cast<float>(Medals() - from) / static_cast<float>(to - from), 0.0f, 1.0f);
}

bool BattlePassManager::IsClaimed(int track, bool isPremium) {
  return std::ranges::count(Claimed(isPremium)(), track) > 0;
}

int BattlePassManager::UnclaimedRewardNum() const {
  if (!isInit_) return 0;
  const std::vector<int> free = Claimed(false)();
  const std::vector<int> premium = Claimed(true)();
  const bool hasPremium = Saved::HasBattlePassPremium();
  int num = 0;
  for (int track = 0; IsReached(track); ++track) {
    const auto level = Tracks().GetRewardTrack(track);
    num += level->Of(false).type != NONE && std::ranges::count(free, track) == 0 ? 1 : 0;
    num += hasPremium && level->Of(true).type != NONE && std::ranges::count(premium, track) == 0 ? 1 : 0;
  }
  return num;
}

// ---- medals

void BattlePassManager::OnNodeUnlock(OnNodeUnlockEvent& event) {
  switch (event.UnlockType) {
    case UnlockType::Store: return AddMedals(Config::GetEarnMedalsNum(BattlePassIncrementType::UNLOCK_STORE));
    case UnlockType::Worker: return AddMedals(Config::GetEarnMedalsNum(BattlePassIncrementType::HIRE_WORKER));
    default: return AddMedals(Config::GetEarnMedalsNum(BattlePassIncrementType::UNLOCK_NODE));
  }
}
void BattlePassManager::OnCarServed() {
  AddMedals(Config::GetEarnMedalsNum(BattlePassIncrementType::CAR_PICK_UP));
}
void BattlePassManager::OnQuestClaimed(OnClaimDailyQuestTaskReward& event) {
  AddMedals(Config::GetQuestMedalsNum(event.Difficulty));
}

void BattlePassManager::AddMedals(int num) {
  const int before = ReachedNum();
  Saved::BattlePassTrackMedals.Set(AddWithin(0, Medals(), num));
  for (int track = before; track < ReachedNum(); ++track) Localytics::Log_BP_Tier_Complete(track);
  if (isMaxLevel()) Saved::isFirstBattlepassSkip.Set(false);  // there is no level to try it on
  if (auto* flights = BattlePassMedalAnimationLoader::Instance()) flights->LoadAnim(num);
  EventCenter::PostEvent<OnBattlePassMedalUpdateEvent>();
  SideMenu::Refresh();
}

void BattlePassManager::DebugSetMedal(int medals) {
  Saved::BattlePassTrackMedals.Set(medals);
  EventCenter::PostEvent<UpdateBattlePassIconProgress>();
  SideMenu::Refresh();
}

// ---- rewards

// Marks what is reached as given, and says what it is.
std::vector<BattlePassManager::Gain> BattlePassManager::Collect(bool isPremium) {
  std::vector<Gain> gains;
  Claimed(isPremium).Change([&](std::vector<int>& claimed) {
    for (int track = 0; IsReached(track); ++track) {
      const Gain gain = Tracks().GetRewardTrack(track)->Of(isPremium);
      if (gain.type == NONE || std::ranges::count(claimed, track) > 0) continue;
      claimed.push_back(track);
      Localytics::Log_BattlePass(track, engine::EnumText(gain.type), gain.value);
      gains.push_back(gain);
    }
  });
  return gains;
}

bool BattlePassManager::GetAllReward() {
  if (!isInit_) return false;
  boxRewardList.clear();
  bool hasGained = false;
  SaveTogether([&] {
    std::vector<Gain> gains = Collect(false);
    if (Saved::HasBattlePassPremium()) std::ranges::copy(Collect(true), std::back_inserter(gains));
    for (const BattlePassRewardType type : kOrder) {
      int sum = 0;
      for (const Gain& gain : gains) {
        if (gain.type != type) continue;
        if (!IsItem(type)) {
          sum = AddWithin(0, sum, gain.value);
        } else {
          GetReward(gain);
          hasGained = true;
        }
      }
      if (sum > 0) {
        GetReward({type, sum});
        hasGained = true;
      }
    }
  });
  if (!boxRewardList.empty()) {
    std::ranges::stable_sort(boxRewardList, {}, &BattlepassBoxReward::boxType);
    if (UIManager* interface = UIManager::Instance()) interface->ShowBattlepassGachaResult(boxRewardList);
  }
  SideMenu::Refresh();
  return hasGained;
}

void BattlePassManager::GetReward(const Gain& gain) {
  const auto pay = [&gain](CurrencyType currency) {
    EventCenter::PostEvent(CurrencyCollectAnimEvent{.b_SetInteractable = false});
    Wallet::Of(currency).Gain(gain.value);
  };
  const auto give = [&](GachaBoxType box, RewardType type) {
    const auto item = std::make_shared<const GachaData>(GachaData{.ItemType = type, .Value = gain.value});
    boxRewardList.push_back(BattlepassBoxReward::Give(box, item));
  };
  const auto open = [&](GachaBoxType box) {
    std::ranges::move(BattlepassBoxReward::Open(box, gain.value), std::back_inserter(boxRewardList));
  };
  switch (gain.type) {
    case CASH: return pay(CurrencyType::Money);
    case GEM: return pay(CurrencyType::Gem);
    case SKIP_IT: return pay(CurrencyType::RvTicket);
    case NANO_TOKEN: return pay(CurrencyType::NanoToken);
    case HEAD: return give(GachaBoxType::WardrobeBox, RewardType::Hat);
    case OUTFIT: return give(GachaBoxType::WardrobeBox, RewardType::Outfit);
    case PET: return give(GachaBoxType::PetBox, RewardType::Pet);
    case OUTFIT_BOX: return open(GachaBoxType::WardrobeBox);
    case PET_BOX: return open(GachaBoxType::PetBox);
    case STACK_UPGRADE:
    case MOVE_SPEED:
      return SetSeasonalBuff(gain.type, GetSeasonalBuffValue(gain.type) + static_cast<float>(gain.value));
    case NONE: break;
  }
}

int BattlePassManager::LevelPrice() {
  return Saved::isFirstBattlepassSkip() ? 0 : Config::RewardTrackGemPrice();
}

bool BattlePassManager::BuyOneRewardTrack(int price, engine::Callback<> animOverCallBack) {
  const int track = CurrentRewardTrackIndex();
  const Purchase level{.Currency = CurrencyType::Gem,
                       .Price = price,
                       .Source = "battle_pass",
                       .ItemType = "gem",
                       .ItemId = "battle_pass_reward_track",
                       .Grant = [track] {
                         Saved::BattlePassPurchasedTracks.Change(
                             [track](std::vector<int>& bought) { bought.push_back(track); });
                         Saved::BattlePassTrackMedals.Set(Tracks().GetRewardTrack(track)->RequireMedals);
                         Saved::isFirstBattlepassSkip.Set(false);
                       }};
  if (!isInit_) return level.Fail("battle_pass_not_initialized");
  if (isMaxLevel()) return level.Fail("max_reward_track");
  if (!level.Pay()) return false;
  Localytics::Log_BP_Tier_Skip(track + 1);
  FirebaseHelper::Instance().LogEvent("gemBuy_battle_pass_levelUp:" + std::to_string(track + 1));
  EventCenter::PostEvent<OnBuyBattlePassRewardTrack>();
  if (auto* popup = BattlePassUiManager::Instance()) popup->PlayLevelUpAnim(std::move(animOverCallBack));
  SideMenu::Refresh();
  return true;
}

bool BattlePassManager::IsSeasonRunning() const {
  return isInit_ && ServerTimeHelper::Instance().IsServerTimeSynced() &&
         RemainTimeSpan() > engine::TimeSpan();
}

void BattlePassManager::GetPremium() {
  Saved::HasBattlePassPremium.Set(true);
  Saved::IsBattlePassPremiumUndated.Set(!IsSeasonRunning());
  EventCenter::PostEvent<OnGetBattlePassPremium>();
  SideMenu::Refresh();
}

// ---- what the season makes better

float BattlePassManager::GetSeasonalBuffValue(BattlePassRewardType type) const {
  return UpgradeManager::SavedSeasonalBuff(type);
}

void BattlePassManager::SetSeasonalBuff(BattlePassRewardType type, float value) {
  Saved::BattlePassSeasonalBuffs.Change([=](auto& buffs) { buffs[type] = value; });
  if (type == MOVE_SPEED) {
    UpgradeManager::Instance().SetSeasonalBuff(UpgradeType::MOVE_MENT_SPEED, value / 100);
  }
  EventCenter::PostEvent<UpdateStackEvent>();
}

// ---- seasons

engine::TimeSpan BattlePassManager::RemainTimeSpan() const {
  return Saved::BattlePassNextResetDate() - Now();
}

int BattlePassManager::SeasonNumber() const {
  if (Saved::BattlePassNextResetDate() == engine::DateTime::Max()) return 0;
  const int days = (Saved::BattlePassNextResetDate() - Config::BattlePassStartDate()).Days();
  return days / SeasonLength();
}

// The game starts before the clock is known, and the first answer may be rubbish.
void BattlePassManager::WaitForClock() {
  ServerTimeHelper::Instance().WaitServerTimeReady([] {
    BattlePassManager& pass = Instance();
    ServerTimeHelper::Instance().IsServerTimeSynced() ? pass.StartResetCountDown() : pass.WaitForClock();
  });
}

void BattlePassManager::StartResetCountDown() {
  // None has begun, or one that began by a clock that was ahead.
  if (RemainTimeSpan() > engine::TimeSpan::FromDays(SeasonLength())) {
    Saved::BattlePassNextResetDate.Set(NextReset());
  }
  if (countDownTask_) return;
  framework::GlobalContext::Instance()->StartTask(countDownTask_, CountDown());
  Saved::IsBattlePassPremiumUndated.Set(false);
}

engine::FrameTask BattlePassManager::CountDown() {
  while (true) {
    if (RemainTimeSpan() <= engine::TimeSpan()) ResetProgress();
    EventCenter::PostEvent<OnBattlePassRemainTimeUpdate>();
    co_await engine::Seconds(1);
  }
}

void BattlePassManager::ResetProgress() {
  SaveTogether([this] {
    Saved::BattlePassTrackMedals.Set(0);
    Saved::HasBattlePassPremium.Set(Saved::IsBattlePassPremiumUndated());
    Saved::IsBattlePassPremiumUndated.Set(false);
    Saved::BattlePassPurchasedTracks.Set({});
    Saved::BattlePassF2PReceivedRewards.Set({});
    Saved::BattlePassPremiumReceivedRewards.Set({});
    for (const BattlePassRewardType type : {STACK_UPGRADE, MOVE_SPEED}) {
      if (GetSeasonalBuffValue(type) != 0) SetSeasonalBuff(type, 0);
    }
    Saved::BattlePassNextResetDate.Set(NextReset());
  });
  EventCenter::PostEvent<OnBattlePassResetEvent>();
  SideMenu::Refresh();
}

}  // namespace game
