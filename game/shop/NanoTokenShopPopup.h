#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Label.h"
#include "game/gacha/GachaData.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wallet/CurrencyUI.h"

namespace game {

struct OnBuyNanoTokenItem;
struct OnNanoTokenPurchaseConfirmPopupVisibleEvent;

// Sells things to wear, and pets, for the tokens that boxes give for what the player has already.
class NanoTokenShopPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> shopItems;
  engine::TemplateRef slot;
  engine::Ref<engine::Label> remainTimeText;
  engine::Ref<CurrencyUI> purse;

  static engine::FieldList<NanoTokenShopPopup> Fields();
  static engine::HandlerList Handlers();

  void OnClickInfoButton();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;

 private:
  engine::FrameTask Watch();
  void OnBought(OnBuyNanoTokenItem&) { ShowItems(); }
  void OnConfirmVisible(OnNanoTokenPurchaseConfirmPopupVisibleEvent& event);
  void ShowItems();
  void ShowItem(const GachaData& item);
};

}  // namespace game
