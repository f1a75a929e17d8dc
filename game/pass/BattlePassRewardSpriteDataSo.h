#pragma once

#include <optional>
#include <vector>

#include "engine/ui/Icon.h"
#include "game/terms/BattlePassRewardType.h"

namespace game {

// How a reward is shown.
struct AwardIconSetting {
  engine::IconRef icon;
  int size = 0;  // 0 leaves the image as it is
  int y_offset = 0;

  static auto Fields() {
    return engine::Fields<&AwardIconSetting::icon, &AwardIconSetting::size, &AwardIconSetting::y_offset>();
  }
};

// The pictures of the pass's rewards: more of a currency has a grander one. They stand in
// `settings/pass-rewards`.
struct BattlePassRewardSpriteDataSo {
  std::vector<AwardIconSetting> cash;
  std::vector<AwardIconSetting> gem;
  std::vector<AwardIconSetting> rvTicket;
  std::vector<AwardIconSetting> nanoToken;
  AwardIconSetting PetBox;
  AwardIconSetting OutfitBox;
  AwardIconSetting stackUpgrade;
  AwardIconSetting moveSpeed;
  AwardIconSetting head;  // of these three only size and place: the item has a picture of its own
  AwardIconSetting outfit;
  AwardIconSetting pet;

  static engine::FieldList<BattlePassRewardSpriteDataSo> Fields();

  // None for what has no picture.
  std::optional<AwardIconSetting> GetIconData(BattlePassRewardType type, int amount) const;
};

}  // namespace game
