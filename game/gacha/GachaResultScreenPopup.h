#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "game/ads/RvButtonGroup.h"
#include "game/gacha/GachaBox.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wallet/CurrencyUI.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// What was in a box. First the box, which shakes and opens; then the prize, what it is worth, and the ways
// on: to wear it, to open another box, to close.
class GachaResultScreenPopup : public BaseFunctionPopup {
 public:
  std::vector<engine::Ref<engine::SceneObject>> boxes;  // by their GachaBoxType
  engine::Ref<engine::SceneObject> prize;               // all that is seen once the box is open
  engine::Ref<engine::Image> itemIcon;
  engine::Ref<engine::Label> itemName;
  engine::Ref<engine::Label> stateText;  // new, or what came instead
  engine::Ref<engine::Label> perkText;
  engine::Ref<engine::Panel> banner;
  engine::Ref<engine::Label> rarityText;
  engine::Ref<CurrencyUI> tokens;  // counts up by those that came instead
  engine::Ref<engine::SceneObject> equipButton;
  engine::Ref<engine::SceneObject> okButton;

  // ---- another box of the same kind: for gems, or like the video box
  engine::Ref<GemPurchaseButton> nextBoxButton;
  engine::Ref<RvButtonGroup> nextButtonGroup;
  engine::Ref<engine::Label> remainCountText;

  using BasePopup::ShowPopUp;
  static engine::FieldList<GachaResultScreenPopup> Fields();
  static engine::HandlerList Handlers();
  static GachaResultScreenPopup* Instance();

  void ShowPopUp(GachaBoxType box, GachaItemList::Row gachaData, bool isDuplicate, engine::Callback<> onShow,
                 engine::Callback<> onClose, bool isTutorial);
  // Another one, without leaving the screen.
  void Show(GachaBoxType box, GachaItemList::Row gachaData, bool isDuplicate, bool isTutorial);

  void OnClickEquip();
  void OnClickGemOpenBoxButton() { OpenAnother({RvPayment::Gem, nextBoxButton->Price()}); }
  // Not before the box is open.
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  // The buttons below the prize. He can wear what he didn't have.
  virtual void OfferWaysOn(bool canWear);
  bool IsAnimationEnd() const { return isAnimationEnd_; }
  void Wear() const;

 private:
  engine::FrameTask Reveal();
  void ShowCurrency();
  void ShowItem(const CustomizeItemData& item);
  void OfferVideoBox();
  void OpenAnother(RvPayment payment);

  GachaBoxType box_{};
  GachaItemList::Row gachaData_;
  bool isDuplicate_ = false;
  bool isTutorial_ = false;
  bool isAnimationEnd_ = false;
  engine::TaskHandle reveal_;
};

}  // namespace game
