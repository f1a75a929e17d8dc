#pragma once

#include <optional>

#include "game/tables/RowTable.h"
#include "game/terms/DailyQuestRewardType.h"
#include "game/terms/DailyQuestType.h"
#include "game/terms/Difficulty.h"

namespace game {

struct DailyQuestData {
  DailyQuestType Type = DailyQuestType::Invalid;
  int QuestCount = 1;
  DailyQuestRewardType RewardType = DailyQuestRewardType::Invalid;
  int RewardCount = 0;  // in cash as in the first store
  game::Difficulty Difficulty = game::Difficulty::Invalid;

  static ColumnList<DailyQuestData> Columns() {
    return {{"type", &DailyQuestData::Type, Named()},
            {"quest_count", &DailyQuestData::QuestCount, AtLeast(1)},
            {"reward_type", &DailyQuestData::RewardType, Named()},
            {"reward_count", &DailyQuestData::RewardCount, kCounts},
            {"difficulty", &DailyQuestData::Difficulty, Named()}};
  }
  int Reward() const;  // that this player gets
};

// The quests that a day may bring: at most one of each type for a difficulty.
class DailyQuestConfigTable : public RowTable<DailyQuestConfigTable, DailyQuestData> {
 public:
  static constexpr std::string_view NAME = FlightTable::DAILY_QUEST_CONFIG;

  // None for what is no difficulty of quests.
  std::optional<std::vector<Row>> GetQuestList(Difficulty difficulty) const;
  // None when there is no such quest.
  Row GetQuestData(Difficulty difficulty, DailyQuestType questType) const;

 protected:
  void Add(Row row) override;
};

}  // namespace game
