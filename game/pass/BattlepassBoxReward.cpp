/*
 * Draws rewards from pass boxes and hands each to the player at once, keeping a record of it for
 * display.
 */
#include "game/pass/BattlepassBoxReward.h"

#include "game/gacha/GachaData.h"
#include "game/gacha/PetBoxConfig.h"
#include "game/gacha/WardrobeBoxConfig.h"

namespace game {

BattlepassBoxReward BattlepassBoxReward::Give(GachaBoxType box, std::shared_ptr<const GachaData> item) {
  // Grants the item under the box's name; the answer tells whether it was new.
  const bool isNew = item->GetReward(engine::EnumText(box));
  return {.boxType = box, .rewardData = std::move(item), .isDuplicated = !isNew};
}

std::vector<BattlepassBoxReward> BattlepassBoxReward::Open(GachaBoxType box, int num) {
  std::vector<BattlepassBoxReward> rewards;
  for (int i = 0; i < num; ++i) {
    const auto item = box == GachaBoxType::PetBox ? PetBoxConfig::Instance().GetRollItemData()
                                                  : WardrobeBoxConfig::Instance().GetRollItemData();
    // A draw without an item is skipped, so the list can be shorter than num.
    if (item) rewards.push_back(Give(box, item));
  }
  return rewards;
}

}  // namespace game
