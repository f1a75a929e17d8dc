/*
 * Chooses the picture for a pass reward from its type and amount. Currencies go through Tier,
 * which picks by amount; boxes and upgrades have one fixed setting; wearables and pets go through
 * Item, which asks CustomizeManager for the icon.
 */
#include "game/pass/BattlePassRewardSpriteDataSo.h"

#include <algorithm>

#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

using enum BattlePassRewardType;

// A bound belongs to the lower tier; what is above the last one has the last picture.
std::optional<AwardIconSetting> Tier(const std::vector<AwardIconSetting>& tiers, int amount,
                                     std::initializer_list<int> bounds) {
  // Besides meaning "no picture", this keeps size() - 1 below from wrapping around.
  if (tiers.empty()) return {};
  // Counts the bounds that the amount exceeds. For cash, 2000 exceeds only 1000 and gives tier 1,
  // while 5000 exceeds three bounds and gives tier 3, or the last picture if fewer are set.
  const auto tier =
      static_cast<size_t>(std::ranges::count_if(bounds, [=](int bound) { return amount > bound; }));
  return tiers[std::min(tier, tiers.size() - 1)];
}

// Works on a copy of the setting, so the stored size and offset serve for whichever item is asked
// for.
std::optional<AwardIconSetting> Item(AwardIconSetting place,
                                     engine::IconRef (CustomizeManager::*picture)(int) const, int id) {
  const CustomizeManager* items = CustomizeManager::Instance();
  if (!items) return {};
  place.icon = (items->*picture)(id);
  return place;
}

}  // namespace

engine::FieldList<BattlePassRewardSpriteDataSo> BattlePassRewardSpriteDataSo::Fields() {
  using Data = BattlePassRewardSpriteDataSo;
  return engine::Fields<&Data::cash, &Data::gem, &Data::rvTicket, &Data::nanoToken, &Data::PetBox,
                        &Data::OutfitBox, &Data::stackUpgrade, &Data::moveSpeed, &Data::head, &Data::outfit,
                        &Data::pet>();
}

std::optional<AwardIconSetting> BattlePassRewardSpriteDataSo::GetIconData(BattlePassRewardType type,
                                                                          int amount) const {
  switch (type) {
    case CASH: return Tier(cash, amount, {1000, 2000, 4000});
    case GEM: return Tier(gem, amount, {200});
    case SKIP_IT: return Tier(rvTicket, amount, {10, 20});
    // Without bounds the count is 0, so each amount gets the first picture.
    case NANO_TOKEN: return Tier(nanoToken, amount, {});
    case OUTFIT_BOX: return OutfitBox;
    case PET_BOX: return PetBox;
    case STACK_UPGRADE: return stackUpgrade;
    case MOVE_SPEED: return moveSpeed;
    // For this and the next two types the amount is the item's id.
    case HEAD: return Item(head, &CustomizeManager::GetHeadIconRef, amount);
    case OUTFIT: return Item(outfit, &CustomizeManager::GetOutfitIconRef, amount);
    case PET: return Item(pet, &CustomizeManager::GetPetIconRef, amount);
    case NONE: break;
  }
  return {};
}

}  // namespace game
