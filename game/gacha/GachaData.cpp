#include "game/gacha/GachaData.h"

#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

template <class Item>
GachaItemCategory CategoryOf(GachaItemCategory legendary, const std::shared_ptr<Item>& item) {
  if (!item || item->ItemRarity > ItemRarity::Common) return GachaItemCategory::Invalid;
  return static_cast<GachaItemCategory>(static_cast<int>(legendary) + static_cast<int>(item->ItemRarity));
}

}  // namespace

GachaItemCategory GachaData::GetCategory() const {
  switch (ItemType) {
    case RewardType::Money: return GachaItemCategory::Cash;
    case RewardType::Gem: return GachaItemCategory::Gems;
    case RewardType::RvTicket: return GachaItemCategory::SkipIts;
    case RewardType::NanoToken: return GachaItemCategory::NanoToken;
    case RewardType::Hat:
      return CategoryOf(GachaItemCategory::LegendaryHead, HatConfigTable::Instance().GetHatData(Value));
    case RewardType::Outfit:
      return CategoryOf(GachaItemCategory::LegendaryOutfit,
                        OutfitConfigTable::Instance().GetOutfitData(Value));
    case RewardType::Pet:
      return CategoryOf(GachaItemCategory::LegendaryPet, PetConfigTable::Instance().GetPetData(Value));
    default: return GachaItemCategory::Invalid;
  }
}

}  // namespace game
