#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet/GemPurchaseButton.h"
#include "game/wallet/Purchase.h"
#include "game/wardrobe/PerkBadge.h"

namespace game {

// One thing in the outfit store, with its price.
class OutfitStoreItem : public engine::Component {
 public:
  engine::Ref<engine::Image> customizeImg;
  engine::Ref<engine::Button> infoBtn;
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::Label> rarityText;
  engine::Ref<PerkBadge> perkBadge;
  engine::Ref<GemPurchaseButton> purchaseBtn;  // one of them is shown
  engine::Ref<GemPurchaseButton> cashBtn;
  engine::Ref<engine::SceneObject> ownedBtn;
  engine::Ref<engine::SceneObject> confetti;  // when he buys it

  static engine::FieldList<OutfitStoreItem> Fields();
  static engine::HandlerList Handlers();

  void SetItemInfo(const WardrobeItem& item);
  void OnBuyBtnClick();
  void OnInfoBtnClick();

  void OnCreated() override;

 private:
  void RefreshInfo();
  Purchase Offer() const;

  WardrobeItem item_;
};

}  // namespace game
