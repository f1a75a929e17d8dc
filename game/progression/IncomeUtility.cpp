/*
 * Works out what each store has earned from the time since it was last emptied, and pays it out.
 * The passed minutes give a progress from 0 to 1, this gives a share of the store's limit, and a
 * claim multiplies that by the idle income upgrade. Start time and minimum amount live in the save
 * data, and Collect resets both. Besides that, it remembers for each return to the game whether
 * the player had been away for long.
 */
#include "game/progression/IncomeUtility.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/UpgradeManager.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/services/Localytics.h"
#include "game/services/SessionProperties.h"
#include "game/stage/StageEvents.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Amount.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::ServerTimeHelper;

// A half goes to the even neighbour: 59.5 minutes count as 60.
int Round(double value) {
  return ToAmount(static_cast<float>(value));
}

float Multiplier() {
  return UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::STORE_IDLE_INCOME);
}

bool IsOpen(MapName map) {
  return SaveDataManager::Instance().IsStoreUnlock(map);
}

// The device's clock may have been ahead when the store was emptied. It would earn nothing until that day.
engine::DateTime GetChargeStart(MapName map) {
  SaveDataManager& player = SaveDataManager::Instance();
  const engine::DateTime start = player.GetStoreIncomeCollectedTime(map);
  const engine::DateTime now = ServerTimeHelper::Instance().ServerDateTime();
  if (start <= now) return start;
  // The correction is saved, so even a plain query can write here. From then on the store charges
  // from now.
  player.SetStoreIncomeCollectedTime(map, now);
  return now;
}

bool IsLongEnoughAgo(engine::DateTime time) {
  return (ServerTimeHelper::Instance().ServerDateTime() - time).TotalSeconds() >=
         GameConfigTable::OfflineRewardWaitTime();
}

// Without the backend's clock the device's has to do, which may have been set back since the last time.
engine::DateTime FindNewChargeStart(MapName map) {
  const auto& clock = ServerTimeHelper::Instance();
  // The later of the two times wins. With a device set back to 1970 the old start stays, and the
  // store doesn't seem to have charged for decades once the backend's time is known.
  return clock.IsServerTimeSynced() ? clock.ServerDateTime()
                                    : std::max(engine::Clock::UtcNow(),
                                               SaveDataManager::Instance().GetStoreIncomeCollectedTime(map));
}

int GetClaim(MapName map) {
  if (!IsOpen(map)) return 0;
  // The fraction is dropped after multiplying: 101 at a multiplier of 1.5 gives 151.
  return ToAmount(std::trunc(static_cast<float>(IncomeUtility::GetCurrIncome(map)) * Multiplier()));
}

engine::PerRun<std::optional<bool>> wasAway;  // for long, before he came; none while nobody knows
// The frame that he comes back in still has the time of the one before.
engine::FrameTask FindOut() {
  co_await engine::NextFrame();
  // Called for what it leaves in wasAway. If the time isn't known yet that stays empty, and a
  // later call decides.
  IncomeUtility::WasAwayLongEnough();
}
void ComeBack() {
  wasAway->reset();
  if (auto* root = framework::GlobalContext::Instance()) root->StartTask(FindOut());
}
const framework::Hears<OnNonAdMultiTaskInEvent, &ComeBack> hearsOfReturn;

void TellFacts() {
  engine::Facts::Add("stores",
                     [] { return std::to_string(SaveDataManager::Instance().UnlockedMapSaveData().size()); });
  engine::Facts::Add("idle_income", [] { return std::to_string(IncomeUtility::GetClaimableIncome()); });
}
const framework::Hears<OnInterfaceStartedEvent, &TellFacts> tellsFacts;

}  // namespace

// ---- how far it is

int IncomeUtility::GetIncomePerMinute(MapName map) {
  const int fullAfter = GameConfigTable::CollectChargingTime();
  // A whole division: a limit of 600 and 120 minutes give 5 a minute. A charging time of zero
  // gives 0 instead of a division by zero.
  return fullAfter > 0 ? GetLimitIncome(map) / fullAfter : 0;
}

int IncomeUtility::GetPassedMinutes(MapName map) {
  const auto& clock = ServerTimeHelper::Instance();
  // An unknown time counts as no time. The saved start isn't touched, so the minutes show up once
  // the clock is synchronised.
  if (!clock.IsServerTimeSynced()) return 0;
  const double fullAfter = GameConfigTable::CollectChargingTime();
  const double passed = (clock.ServerDateTime() - GetChargeStart(map)).TotalMinutes();
  return Round(std::min(passed, fullAfter));
}

float IncomeUtility::GetRechargeProgress(MapName map) {
  const int fullAfter = GameConfigTable::CollectChargingTime();
  if (fullAfter <= 0) return 0;
  // With 30 of 120 minutes this is 0.25. It reaches exactly 1 when the minutes equal the full
  // time, which isIncomeReady compares with.
  return std::clamp(static_cast<float>(GetPassedMinutes(map)) / static_cast<float>(fullAfter), 0.0f, 1.0f);
}

int IncomeUtility::GetRemainMinuteToClaim(MapName map) {
  // A closed store gives 0, just as a full one does.
  return IsOpen(map) ? GameConfigTable::CollectChargingTime() - GetPassedMinutes(map) : 0;
}

int IncomeUtility::GetCurrIncome(MapName map) {
  // The larger of the two, not their sum: a limit of 600 at 0.25 gives 150, and a saved minimum of
  // 50 changes nothing. Without the backend's time the progress is 0 and the minimum is what
  // remains.
  return std::max(Round(GetLimitIncomeWithoutRound(map) * GetRechargeProgress(map)),
                  SaveDataManager::Instance().GetStoreMinCollectMoney(map));
}

// ---- of all stores

int IncomeUtility::GetClaimableIncome() {
  // Added up as a double, so that the sum can't overflow an int before ToAmount has it.
  double sum = 0;
  for (const MapName map : StoreConfigTable::Instance().AvailableStores()) sum += GetClaim(map);
  return ToAmount(sum);
}

bool IncomeUtility::HaveIncomeToClaim() {
  return std::ranges::any_of(StoreConfigTable::Instance().AvailableStores(), [](MapName map) {
    return IsOpen(map) && GetCurrIncome(map) > 0 && IsLongEnoughAgo(GetChargeStart(map));
  });
}

// What he plays from then on is no absence, so that it is found out as soon as the time is known.
bool IncomeUtility::WasAwayLongEnough() {
  if (!ServerTimeHelper::Instance().IsServerTimeSynced()) return false;
  // One star reaches the optional, two its value. The first answer stays until ComeBack resets it,
  // or the time played since would count as absence.
  if (!*wasAway) *wasAway = IsLongEnoughAgo(PlayerPrefsProperties::OfflineTimer());
  return **wasAway;
}

bool IncomeUtility::IsAnyStoreFull() {
  return std::ranges::any_of(StoreConfigTable::Instance().AvailableStores(), [](MapName map) {
    // A store can be fully charged and still hold nothing, if its limit is 0.
    return IsOpen(map) && isIncomeReady(map) && GetCurrIncome(map) > 0;
  });
}

// ---- it is collected

void IncomeUtility::ClaimIdleIncome(MapName map, const std::string& type, const std::string& source,
                                    bool isDouble) {
  // The claim is doubled after its fraction was dropped: 151 becomes 302.
  const int amount = ToAmount(GetClaim(map) * (isDouble ? 2.0 : 1.0));
  // With nothing to claim the charge isn't restarted, and no event or log is written.
  if (amount <= 0) return;
  framework::EventCenter::PostEvent<OnClaimCashEvent>();
  const auto log = [&](IAPLoggingState state) {
    Localytics::Log_LTVIncome(state, "Money", "store_idle_income", amount, 0, 0, 0, source);
  };
  log(IAPLoggingState::Attempt);
  Localytics::Log_InteractWithMenu("confirm", type, "collect_income");
  log(IAPLoggingState::Success);
  Collect(map, amount);
}

void IncomeUtility::Collect(MapName map, int amount) {
  SaveDataManager& player = SaveDataManager::Instance();
  // Money, new start and cleared minimum are saved as one. If the game were killed between
  // separate saves, the player could be paid twice or lose the income.
  SaveTogether([&] {
    Wallet::Of(CurrencyType::Money).Gain(amount);
    player.SetStoreIncomeCollectedTime(map, FindNewChargeStart(map));
    // Otherwise GetCurrIncome would offer the same minimum again right after the claim.
    player.SetStoreMinCollectMoney(map, 0);
  });
  SideMenu::Refresh();
  // Posted after the save, so that listeners see the store already emptied.
  framework::EventCenter::PostEvent(OnCollectIdleIncome{.MapName = map});
}

int IncomeUtility::GetDoubleIncome(MapName map) {
  return Round(Multiplier() * static_cast<float>(GetCurrIncome(map)) * 2);
}

}  // namespace game
