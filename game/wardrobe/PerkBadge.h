#pragma once

#include "engine/ui/Image.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

// Shows by a small picture what something makes better that the player wears, or a pet.
class PerkBadge : public engine::Component {
 public:
  engine::Ref<engine::Image> icon;
  std::vector<engine::IconName> icons;  // by UpgradeType

  static auto Fields() { return engine::Fields<&PerkBadge::icon, &PerkBadge::icons>(); }

  // It isn't seen beside what makes nothing better.
  void Show(const WardrobeItem& item);
};

}  // namespace game
