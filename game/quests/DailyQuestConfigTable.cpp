/*
 * Keeps the quest rows and finds them by going through the list, with difficulty and type together
 * as the key. Add guards this key while the table fills, so GetQuestData may stop at the first
 * match.
 */
#include "game/quests/DailyQuestConfigTable.h"

#include "game/growth/CashReward.h"

namespace game {
namespace {

bool IsKnown(Difficulty difficulty) {
  return difficulty >= Difficulty::Easy && difficulty <= Difficulty::Hard;
}

}  // namespace

int DailyQuestData::Reward() const {
  // Only money goes through CashReward; a reward of 3 gems stays 3.
  return RewardType == DailyQuestRewardType::Money ? CashReward::Worth(RewardCount) : RewardCount;
}

void DailyQuestConfigTable::Add(Row row) {
  // Rows of any other difficulty are left out silently, before the search for a twin.
  if (!IsKnown(row->Difficulty)) return;
  if (GetQuestData(row->Difficulty, row->Type)) {
    throw engine::FormatError(engine::Format("{0} {1} is there twice", row->Difficulty, row->Type));
  }
  RowTable::Add(std::move(row));
}

std::optional<std::vector<DailyQuestConfigTable::Row>> DailyQuestConfigTable::GetQuestList(
    Difficulty difficulty) const {
  // An empty list would mean a known difficulty without rows.
  if (!IsKnown(difficulty)) return {};
  std::vector<Row> quests;
  for (const Row& row : DataList()) {
    if (row->Difficulty == difficulty) quests.push_back(row);
  }
  return quests;
}

DailyQuestConfigTable::Row DailyQuestConfigTable::GetQuestData(Difficulty difficulty,
                                                               DailyQuestType questType) const {
  for (const Row& row : DataList()) {
    if (row->Difficulty == difficulty && row->Type == questType) return row;
  }
  return nullptr;
}

}  // namespace game
