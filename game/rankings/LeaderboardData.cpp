/*
 * Turns a row as the backend keeps it into one that can be drawn, and brings its values into range
 * on the way: the score to 32 bits, the name to 20 letters, the clothes to those that have
 * wardrobe data.
 */
#include "game/rankings/LeaderboardData.h"

#include <algorithm>

#include "engine/base/Utf.h"
#include "game/rankings/LeaderboardDataEntry.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

constexpr size_t kLongestName = 20;

std::string Shorten(const std::string& name) {
  std::u32string letters = engine::ToCodePoints(name);
  if (letters.size() <= kLongestName) return name;
  // Leaves one place for the ellipsis: a name of 25 letters becomes 19 and the sign.
  letters.resize(kLongestName - 1);
  return engine::ToUtf8(letters + U'…');
}

int ReadId(const LeaderboardDataEntry& entry, std::string_view key, CustomizeType type, int none) {
  // A missing or unreadable id counts as 0.
  const int id = engine::ParseNumber<int>(entry.GetMetaData(key)).value_or(0);
  return WardrobeItem{type, id}.Data() ? id : none;
}

}  // namespace

LeaderboardData LeaderboardData::Of(const LeaderboardDataEntry& entry, int rank) {
  return {.udid = entry.GetMetaData("udid"),
          .rank = rank,
          .score = static_cast<int>(std::clamp<int64_t>(entry.score, INT32_MIN, INT32_MAX)),
          .playerName = entry.name.empty() ? "Player" : Shorten(entry.name),
          .hatId = ReadId(entry, "hatId", CustomizeType::Hat, WardrobeItem::kNone),
          .outfitId = ReadId(entry, "outfitId", CustomizeType::Outfit, 0)};
}

}  // namespace game
