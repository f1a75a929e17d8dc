/*
 * Makes the player's row from his saved profile and puts it into a ranking in place of the one the
 * backend sent, so that he sees his present score.
 */
#include "game/rankings/PlayerRow.h"

#include <algorithm>

#include "engine/base/Cipher.h"
#include "engine/base/Clock.h"
#include "framework/ApplicationInfo.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"

namespace game {
namespace {

using framework::ApplicationInfo;
namespace Saved = PlayerPrefsProperties;

constexpr size_t kLongList = 500;

std::string PublicId() {
  return engine::Sha256("leaderboard " + ApplicationInfo::Udid());
}

}  // namespace

LeaderboardDataEntry PlayerRow::Create(int stageNumber, int64_t score) {
  return {.stageNum = stageNumber,
          .name = Saved::PlayerName(),
          .score = score,
          .scoreDate = engine::Clock::UtcNow().Format("yyyyMMddHHmmss"),
          .metaData = engine::Value::Map{{"udid", PublicId()},
                                         {"hatId", std::to_string(Saved::SelectedHatId())},
                                         {"outfitId", std::to_string(Saved::SelectedOutfitId())}}};
}

bool PlayerRow::IsOwn(std::string_view udid) {
  return !udid.empty() && (udid == PublicId() || udid == ApplicationInfo::Udid());
}

int PlayerRow::PlaceIn(LeaderboardDataList& list, LeaderboardDataEntry own) {
  auto& rows = list.dataList;
  const auto sent = std::find_if(rows.rbegin(), rows.rend(), [](const LeaderboardDataEntry& row) {
    return IsOwn(row.GetMetaData("udid"));
  });
  // A reverse iterator's base lies one element further on, so the step by next gives the very row
  // that was found.
  if (sent != rows.rend()) rows.erase(std::next(sent).base());
  // Relies on falling scores: among 500, 300 and 100, a score of 300 stops at the second row and
  // gets the rank 2.
  const auto place = std::ranges::find_if(rows, [&](const auto& row) { return own.score >= row.score; });
  // Behind three rows he is the fourth, but at the end of more than 500 he isn't inserted at all.
  if (place == rows.end() && rows.size() > kLongList) return NOT_ON_LEADERBOARD_RANK;
  const auto rank = static_cast<int>(place - rows.begin()) + 1;
  rows.insert(place, std::move(own));
  return rank;
}

}  // namespace game
