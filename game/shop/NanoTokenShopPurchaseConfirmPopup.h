/*
 * Declares the popup that stands between the token shop and the spending. One popup serves both
 * steps, first with confirmButton and after the purchase with equipButton.
 */
#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/texts/UpdateText.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// Naming the type is enough here, since the header only holds a shared pointer to it.
struct CustomizeItemData;

// Asks before tokens are spent, and offers to put on what was bought.
class NanoTokenShopPurchaseConfirmPopup : public BaseFunctionPopup {
 public:
  engine::Ref<UpdateText> heading;
  engine::Ref<engine::Image> itemIcon;
  engine::Ref<engine::Label> titleText;
  engine::Ref<GemPurchaseButton> confirmButton;
  engine::Ref<engine::SceneObject> equipButton;

  using BasePopup::ShowPopUp;
  static engine::FieldList<NanoTokenShopPurchaseConfirmPopup> Fields();
  static engine::HandlerList Handlers();

  void ShowPopUp(std::shared_ptr<const CustomizeItemData> item, engine::Callback<> onShow,
                 engine::Callback<> onClose);
  void OnClickConfirmButton();
  void OnClickEquipButton();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Empty until ShowPopUp sets it; the click methods use it without a check.
  std::shared_ptr<const CustomizeItemData> itemData_;
};

}  // namespace game
