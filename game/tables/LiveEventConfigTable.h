#pragma once

#include "engine/base/DateTime.h"
#include "game/tables/RowTable.h"

namespace game {

// A store that is open for some days only, with rankings and rewards.
struct LiveEventData {
  bool IsEnable = false;
  std::string EventName;
  engine::DateTime StartDate = engine::DateTime::Max();
  engine::DateTime EndDate = engine::DateTime::Min();
  int LeaderboardStageNum = 1000;

  // ---- rewards, and the last rank that gets them
  int outfitRewardId = 0;
  int outfitRank = 0;
  int headRewardId = 0;
  int headRank = 0;
  std::vector<int> gemRewards;
  std::vector<int> gemRanks;

  // ---- what they cost in the event's shop
  int outfitCost = 0;
  int headCost = 0;
  int moneyRewardAmount = 250;
  int moneyRewardCost = 1000;

  static ColumnList<LiveEventData> Columns();
  void OnRead(const std::string& key, int place);

  // Under which the event's values are saved.
  std::string EventSaveKey() const { return EventName + std::to_string(LeaderboardStageNum); }
  std::string MessageKey() const { return EventName + "_Message"; }
  // By the backend's clock; below 0 once it has begun.
  float EventStartRemainSeconds() const;
  engine::TimeSpan GetEventEndRemainTime() const;

  // -1 when the rank gets none.
  int GetOutfitRewardIdByRank(int rank) const { return rank < 0 || rank > outfitRank ? -1 : outfitRewardId; }
  int GetHeadRewardIdByRank(int rank) const { return rank < 0 || rank > headRank ? -1 : headRewardId; }
  int GetGemReward(int rank) const;
};

// The calendar of live events. Posts OnLiveEventDataUpdated whenever it was read.
class LiveEventConfigTable : public RowTable<LiveEventConfigTable, LiveEventData> {
 public:
  static constexpr std::string_view NAME = FlightTable::LIVE_EVENT_CONFIG;

  // As they were when the table was read or asked to look again; none where there is no such event.
  const Row& CurrentEventData() const { return currentEventData_; }
  const Row& PreviousEventData() const { return previousEventData_; }
  const Row& NextEventData() const { return nextEventData_; }
  void UpdateEventDatas();

  // ---- as it is now
  bool IsDateBeforeEvent(const LiveEventData& data) const;
  bool IsDateDuringEvent(const LiveEventData& data) const;
  bool IsDateAfterLiveEvent(const LiveEventData& data) const;
  // For a day after its end, the event's shop stays open.
  bool IsInEventShopPeriod(const LiveEventData& data) const;
  // Those to come, those running, and those whose shop is open.
  std::vector<std::string> GetAvailableRemoteEvents() const;

 protected:
  void Clear() override;
  void Add(Row row) override;
  void OnParsed() override;

 private:
  void Classify(const Row& row);

  Row currentEventData_;
  Row previousEventData_;
  Row nextEventData_;
};

}  // namespace game
