#pragma once

#include <string_view>

#include "framework/SaveData.h"
#include "game/save/ServerNow.h"

namespace game {

// What the player has paid for the gold pass, when one save takes the place of another. Neither the cards
// that he chooses from nor any comparison of the two tell of it.
class GoldPass {
 public:
  // Whoever has it in the save that goes has it in the one that stays, as long as its season runs. If that of
  // the one that stays is over by now, it is for the new one.
  template <class Save>
  static void Keep(Save& kept, const framework::SaveData& other) {
    const bool isOver = !IsSeasonRunning(other) && !other.GetBool(kIsUndated, false);
    if (!other.GetBool(kHasPass, false) || isOver) return;
    kept.SetBool(kHasPass, true);
    if (!IsSeasonRunning(kept)) kept.SetBool(kIsUndated, true);
  }

 private:
  static constexpr std::string_view kHasPass = "HasBattlePassPremium";
  static constexpr std::string_view kIsUndated = "IsBattlePassPremiumUndated";

  template <class Save>
  static bool IsSeasonRunning(const Save& save) {
    return save.GetDateTime("BattlePassNextResetDate", engine::DateTime::Max()) > ServerNow();
  }
};

}  // namespace game
