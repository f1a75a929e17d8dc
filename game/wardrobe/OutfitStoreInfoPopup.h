/*
 * Declares the popup with the details of one store item, which OpenPopup takes and SetContent
 * spreads over the widgets.
 */
#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wardrobe/PerkBadge.h"

namespace game {

// A declaration is enough here, as the header names it only in pointers and references.
struct CustomizeItemData;

// What the outfit store knows of something to wear.
class OutfitStoreInfoPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Widget> rarityImg;
  engine::Ref<engine::Image> outfitImg;
  engine::Ref<engine::Label> outfitNameText;
  engine::Ref<engine::Label> rarityText;
  engine::Ref<engine::Label> buffNameText;
  engine::Ref<engine::Label> buffAmountText;
  engine::Ref<PerkBadge> perkBadge;
  // The value of ItemRarity is the index, so the colours have to follow the order of that
  // enumeration.
  std::vector<engine::Color> rarityColors;  // the rarest first

  static engine::FieldList<OutfitStoreInfoPopup> Fields();

  void OpenPopup(std::shared_ptr<const CustomizeItemData> item, engine::Callback<> onShow,
                 engine::Callback<> onClose);

 private:
  void SetContent(const CustomizeItemData& data);
};

}  // namespace game
