#pragma once

#include <string_view>

#include "framework/SaveData.h"
#include "game/growth/GrowthProperties.h"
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
    const std::string_view hasPass = PlayerPrefsProperties::HasBattlePassPremium.key;
    const std::string_view isUndated = PlayerPrefsProperties::IsBattlePassPremiumUndated.key;
    const bool isOver = !IsSeasonRunning(other) && !other.GetBool(isUndated, false);
    if (!other.GetBool(hasPass, false) || isOver) return;
    kept.SetBool(hasPass, true);
    if (!IsSeasonRunning(kept)) kept.SetBool(isUndated, true);
  }

 private:
  template <class Save>
  static bool IsSeasonRunning(const Save& save) {
    const std::string_view end = PlayerPrefsProperties::BattlePassNextResetDate.key;
    return save.GetDateTime(end, engine::DateTime::Max()) > ServerNow();
  }
};

}  // namespace game
