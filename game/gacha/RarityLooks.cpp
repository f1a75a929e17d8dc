#include "game/gacha/RarityLooks.h"

#include "engine/base/Enumeration.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {

engine::Color RarityLooks::ColorOf(ItemRarity rarity) {
  switch (rarity) {
    case ItemRarity::Legendary: return {1.0f, 0.62f, 0.16f, 1};
    case ItemRarity::Epic: return {0.61f, 0.48f, 0.95f, 1};
    case ItemRarity::Rare: return {0.30f, 0.61f, 1.0f, 1};
    default: return {0.36f, 0.78f, 0.39f, 1};
  }
}

std::string RarityLooks::NameOf(ItemRarity rarity) {
  return LocalizationHelperBase::GetText(engine::EnumText(rarity) + "Text");
}

}  // namespace game
