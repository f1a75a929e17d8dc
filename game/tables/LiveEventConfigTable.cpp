#include "game/tables/LiveEventConfigTable.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/ServerTimeHelper.h"
#include "game/tables/ConfigDate.h"
#include "game/tables/TablesEvents.h"

namespace game {
namespace {

engine::DateTime ServerNow() {
  return framework::ServerTimeHelper::Instance().ServerDateTime();
}

engine::DateTime Now() {
  return framework::ServerTimeHelper::Instance().IsServerTimeSynced() ? ServerNow() : engine::Clock::UtcNow();
}

// Better an event without gems than a store that closes for a slip in them.
template <auto Member>
void ReadGems(const framework::FlightRowData& row, std::string_view column, LiveEventData& data) {
  try {
    Column<LiveEventData>(column, Member, {""}, kCounts).Read(row, data);
  } catch (const engine::ConversionError&) {  // which the log names already
  }
}

}  // namespace

ColumnList<LiveEventData> LiveEventData::Columns() {
  return {{"is_enable", &LiveEventData::IsEnable},
          {"event_name", &LiveEventData::EventName},
          {"start_date",
           [](const std::string& cell, LiveEventData& data) {
             data.StartDate = ParseStringToDateTime(cell, data.StartDate);
           }},
          {"end_date", [](const std::string& cell,
                          LiveEventData& data) { data.EndDate = ParseStringToDateTime(cell, data.EndDate); }},
          {"outfit_reward", &LiveEventData::outfitRewardId},
          {"head_reward", &LiveEventData::headRewardId},
          {"gem_rewards", &ReadGems<&LiveEventData::gemRewards>},
          {"gem_ranks", &ReadGems<&LiveEventData::gemRanks>},
          {"outfit_rank", &LiveEventData::outfitRank, kCounts},
          {"outfit_cost", &LiveEventData::outfitCost, kPrices},
          {"head_rank", &LiveEventData::headRank, kCounts},
          {"head_cost", &LiveEventData::headCost, kPrices},
          {"money_reward_amount", &LiveEventData::moneyRewardAmount, kCounts},
          {"money_reward_cost", &LiveEventData::moneyRewardCost, kPrices},
          {"stage_num", &LiveEventData::LeaderboardStageNum}};
}

void LiveEventData::OnRead(const std::string&, int) {
  if (gemRewards.size() == gemRanks.size()) return;
  framework::BvDebug::LogError("LiveEvent", "gemRewards num != gemRanks num!! eventName: " + EventName);
}

float LiveEventData::EventStartRemainSeconds() const {
  return static_cast<float>((StartDate - ServerNow()).TotalSeconds());
}

engine::TimeSpan LiveEventData::GetEventEndRemainTime() const {
  return EndDate - ServerNow();
}

int LiveEventData::GetGemReward(int rank) const {
  if (rank < 0) return 0;
  const size_t place =
      std::ranges::find_if(gemRanks, [&](int last) { return last >= rank; }) - gemRanks.begin();
  return place < std::min(gemRanks.size(), gemRewards.size()) ? gemRewards[place] : 0;
}

void LiveEventConfigTable::Clear() {
  RowTable::Clear();
  currentEventData_ = previousEventData_ = nextEventData_ = nullptr;
}

void LiveEventConfigTable::Add(Row row) {
  if (row->EventName.empty()) return;
  Classify(row);
  RowTable::Add(std::move(row));
}

void LiveEventConfigTable::OnParsed() {
  framework::EventCenter::PostEvent<OnLiveEventDataUpdated>();
}

void LiveEventConfigTable::UpdateEventDatas() {
  currentEventData_ = previousEventData_ = nextEventData_ = nullptr;
  for (const Row& row : DataList()) Classify(row);
}

void LiveEventConfigTable::Classify(const Row& row) {
  if (IsDateDuringEvent(*row)) {
    currentEventData_ = row;
  } else if (IsDateAfterLiveEvent(*row)) {
    if (!previousEventData_ || row->StartDate > previousEventData_->StartDate) previousEventData_ = row;
  } else if (IsDateBeforeEvent(*row)) {
    if (!nextEventData_ || row->StartDate < nextEventData_->StartDate) nextEventData_ = row;
  }
}

bool LiveEventConfigTable::IsDateBeforeEvent(const LiveEventData& data) const {
  return data.IsEnable && Now() < data.StartDate;
}
bool LiveEventConfigTable::IsDateDuringEvent(const LiveEventData& data) const {
  return data.IsEnable && data.StartDate <= Now() && Now() <= data.EndDate;
}
bool LiveEventConfigTable::IsDateAfterLiveEvent(const LiveEventData& data) const {
  return data.IsEnable && Now() > data.EndDate;
}
bool LiveEventConfigTable::IsInEventShopPeriod(const LiveEventData& data) const {
  return IsDateAfterLiveEvent(data) && Now() <= data.EndDate + engine::TimeSpan::FromDays(1);
}

std::vector<std::string> LiveEventConfigTable::GetAvailableRemoteEvents() const {
  std::vector<std::string> names;
  for (const Row& row : DataList()) {
    if (IsDateBeforeEvent(*row) || IsDateDuringEvent(*row) || IsInEventShopPeriod(*row)) {
      names.push_back(row->EventName);
    }
  }
  return names;
}

}  // namespace game
