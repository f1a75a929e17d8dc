#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet/Purchase.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

struct OnCurrencyUpdated;

// One thing that an event's shop sells for the event's money: something to wear, or money of the stores.
class LiveEventTokenShopItem : public engine::Component {
 public:
  engine::Ref<engine::Image> itemIcon;
  engine::Ref<engine::Image> tokenIcon;
  engine::Ref<engine::SceneObject> ownedObj;
  engine::Ref<engine::Button> purchaseBtn;
  engine::Ref<engine::Label> itemAmountText;
  engine::Ref<engine::Label> priceText;

  static engine::FieldList<LiveEventTokenShopItem> Fields();
  static engine::HandlerList Handlers() {
    return engine::Handlers<&LiveEventTokenShopItem::OnClickBuyItem>();
  }

  void Init(const WardrobeItem& item, int cost);
  void InitMoneyItem(int price, int amount);
  void OnClickBuyItem();

 private:
  bool IsOwned() const { return item_.Type != CustomizeType::Invalid && item_.IsOwned(); }
  Purchase Offer() const;
  void Refresh();
  void OnCurrencyChanged(OnCurrencyUpdated& event);

  WardrobeItem item_;  // Invalid for money
  int moneyRewardAmount_ = 0;
  int cost_ = 0;
};

}  // namespace game
