/*
 * Works out how many minutes of selling each cash reward in the game is worth. Payments by
 * customers and for loaded cars come in as events, and each is put with its time into one list of
 * sales. Now() turns the last five minutes of that list into an income per minute and divides by
 * it what each source would give at this moment. Sources that draw on several prizes or rows stand
 * for their middle money amount. Registration happens in the constructor, so sales made before the
 * object exists are not counted.
 */
#include "app/session/RewardWorth.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/boosts/AtmManager.h"
#include "game/boosts/CommercialBreakRewardConfigTable.h"
#include "game/comeback/ComebackGifts.h"
#include "game/gacha/GachaData.h"
#include "game/growth/CashReward.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/quests/DailyQuestConfigTable.h"
#include "game/quests/QuestEvents.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/shop/RollingOfferConfigsTable.h"
#include "game/shop/ShopProducts.h"
#include "game/shop/StoreInstantMoneyTable.h"
#include "game/spin/DailySpin.h"
#include "game/store/StoreEvents.h"
#include "game/store/deliveries/CarDeliveryMoneyTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/Rows.h"

namespace app {
namespace {

using game::CashReward;

// Of several, the one in the middle.
int MiddleOf(std::vector<int> amounts) {
  // Zeros stand for rewards that aren't money and would pull the middle down, so they go first:
  // {0, 300, 100, 0, 200} becomes {100, 200, 300} and gives 200.
  std::erase(amounts, 0);
  std::ranges::sort(amounts);
  // With an even number of amounts this is the upper of the two in the middle: {100, 200} gives
  // 200. Nothing left gives 0, which means that the source has no cash.
  return amounts.empty() ? 0 : amounts[amounts.size() / 2];
}

// `amountOf` has to return 0 for a row that pays in something other than money, as MiddleOf leaves
// zeros out.
template <class Rows, class Amount>
int Middle(const Rows& rows, Amount amountOf) {
  std::vector<int> amounts;
  for (const auto& row : rows) amounts.push_back(amountOf(*row));
  return MiddleOf(std::move(amounts));
}

int OfBreak() {
  const auto row = game::CommercialBreakRewardConfigTable::Instance().CurrentRow();
  // The middle of the range is taken first and then scaled once by Worth. Without a current row
  // there is no reward, hence 0.
  return row ? CashReward::Worth((row->minValue + row->maxValue) / 2) : 0;
}

int OfGift() {
  std::vector<int> gifts;
  for (int day = 0; day < game::ComebackGifts::kDays; ++day) {
    gifts.push_back(game::ComebackGifts::Of(day, false).Money);
  }
  return MiddleOf(gifts);
}

int OfWheel() {
  game::DailySpin& wheel = game::DailySpin::Instance();
  // Rewards may be asked for before anybody has opened the wheel. One that is ready isn't prepared
  // a second time.
  if (!wheel.IsInit()) wheel.Prepare();
  std::vector<int> prizes;
  for (const game::RewardData& prize : wheel.Rewards()) {
    if (prize.type == game::RewardResourceType::Money) prizes.push_back(prize.Amount());
  }
  return MiddleOf(prizes);
}

int OfQuest() {
  return Middle(game::DailyQuestConfigTable::Instance().DataList(), [](const game::DailyQuestData& quest) {
    return quest.RewardType == game::DailyQuestRewardType::Money ? quest.Reward() : 0;
  });
}

int OfPass() {
  return Middle(game::BattlePassRewardTrackConfigTable::Instance().DataList(),
                [](const game::BattlePassRewardTrack& level) {
                  const auto reward = level.Of(false);
                  return reward.type == game::BattlePassRewardType::CASH ? reward.value : 0;
                });
}

int OfBonus() {
  return Middle(
      game::RollingOfferConfigsTable::Instance().DataList(), [](const game::RollingOfferConfig& offer) {
        // Only the first reward of an offer counts: if that isn't money, the offer is left out,
        // even where money comes later in it. front() needs every offer to have at least one
        // reward.
        const game::RollingRewardInfo& first = offer.rewardInfos.front();
        return first.RewardType == game::RollingRewardType::Money ? CashReward::Worth(first.Value) : 0;
      });
}

int OfBox() {
  std::vector<int> prizes;
  const auto table = framework::FlightHelper::GetTableData(game::FlightTable::VIDEO_BOX_ITEM_LIST);
  // Without the table the source counts as one that has no cash.
  if (!table) return 0;
  game::WalkRows(*table, game::RowKeys::Any, "", [&](const framework::FlightRowData& row, int place) {
    const auto prize = game::ReadRow<game::GachaData>(row, place);
    if (prize->ItemType == game::RewardType::Money) prizes.push_back(prize->Amount());
  });
  return MiddleOf(prizes);
}

int OfGems() {
  return Middle(game::StoreInstantMoneyTable::Instance().DataList(),
                [](const game::StoreInstantMoneyData& row) { return CashReward::Worth(row.amount); });
}

int OfPack() {
  const auto pack = game::ShopProducts::ResourcePack();
  return pack ? pack->cash : 0;
}

int OfEvent() {
  return Middle(game::LiveEventConfigTable::Instance().DataList(),
                [](const game::LiveEventData& event) { return CashReward::Worth(event.moneyRewardAmount); });
}

// The place of a source in this list is also its place in Look::minutes, so whoever reads the
// minutes takes the names from Sources() by the same index. The amounts are functions because they
// are asked anew at each look.
constexpr RewardWorth::Source kSources[]{{"machine", &game::AtmRewardMoney},
                                         {"floor", &game::RvBoosterConfigTable::GetRewardMoney},
                                         {"break", &OfBreak},
                                         {"gift", &OfGift},
                                         {"wheel", &OfWheel},
                                         {"quest", &OfQuest},
                                         {"pass", &OfPass},
                                         {"bonus", &OfBonus},
                                         {"box", &OfBox},
                                         {"gems", &OfGems},
                                         {"pack", &OfPack},
                                         {"event", &OfEvent}};
// Now() writes into an array of kMostSources places by the index of the source; one source more
// than that would write past its end.
static_assert(std::size(kSources) <= RewardWorth::kMostSources);

}  // namespace

std::span<const RewardWorth::Source> RewardWorth::Sources() {
  return kSources;
}

RewardWorth::RewardWorth() {
  framework::EventCenter::RegisterEvent<game::OnCustomerPayEvent, &RewardWorth::OnPay>(this);
  framework::EventCenter::RegisterEvent<game::OnCarLoadedEvent, &RewardWorth::OnCarLoaded>(this);
}

void RewardWorth::OnPay(game::OnCustomerPayEvent& event) {
  sales_.push_back({engine::Time::Now(), event.PaidMoney});
}

// His money is promised in the save until he has driven off.
void RewardWorth::OnCarLoaded() {
  // The event carries no amount, so it is read from the save while it is still promised there.
  const auto& tables = game::SaveDataManager::Instance().MoneyOnCashRegister();
  sales_.push_back(
      {engine::Time::Now(), game::ValueOf(tables, "Promised" + game::CarDeliveryMoneyTable::Key())});
}

// Sales of 600 and 400 within the last five minutes make 120 + 80 = 200 a minute, so a reward of
// 1000 is worth 5 minutes. Older sales stay in the list but add nothing.
RewardWorth::Look RewardWorth::Now() const {
  constexpr double kMinutes = 5;
  const double from = engine::Time::Now() - kMinutes * 60;
  Look look{};
  for (const Sale& sale : sales_) look.soldInAMinute += sale.time > from ? sale.money / kMinutes : 0;
  // Without any recent sale the loop doesn't run, which avoids a division by zero and leaves all
  // the minutes at 0.
  for (size_t i = 0; i < std::size(kSources) && look.soldInAMinute > 0; ++i) {
    look.minutes[i] = kSources[i].amount() / look.soldInAMinute;
  }
  return look;
}

}  // namespace app
