/*
 * Answers questions about a single row and sorts whole lists by score. Sorting takes its list by
 * value, so the caller's own list keeps its order.
 */
#include "game/rankings/LeaderboardDataEntry.h"

#include <algorithm>

#include "framework/StringApi.h"

namespace game {
namespace {

// Scores are numbers of 32 bits. A row that claims more doesn't spoil the list for all others.
int32_t SortKey(const LeaderboardDataEntry& entry) {
  return static_cast<int32_t>(std::clamp<int64_t>(entry.score, INT32_MIN, INT32_MAX));
}

template <class Order>
LeaderboardDataList Sorted(LeaderboardDataList list, Order order) {
  // The key is cut to 32 bits, so 3000000000 and 4000000000 count as equal, and a stable sort
  // leaves them in the order in which they came.
  std::ranges::stable_sort(list.dataList, order, &SortKey);
  return list;
}

}  // namespace

std::string LeaderboardDataEntry::GetMetaData(std::string_view key) const {
  // Rows without metadata and rows without this key both give an empty text.
  const engine::Value* value = metaData ? metaData->Find(key) : nullptr;
  return value ? value->Format() : "";
}

std::string LeaderboardDataEntry::Format(std::string_view) const {
  return engine::Format(
      "stageNum={0}, name={1}, score={2}, scoreDate={3}, tag={4}", stageNum, name, score, scoreDate,
      framework::StringApi::SerializeDictionary(metaData.value_or(engine::Value::Map()), ",", "{", "}"));
}

LeaderboardDataList LeaderboardDataList::Ascending() const {
  return Sorted(*this, std::less());
}
LeaderboardDataList LeaderboardDataList::Descending() const {
  return Sorted(*this, std::greater());
}

}  // namespace game
