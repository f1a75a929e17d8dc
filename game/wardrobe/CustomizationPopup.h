#pragma once

#include <array>
#include <optional>

#include "engine/ui/ScrollView.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/stage/BtnColorChanger.h"
#include "game/wardrobe/CustomizationItem.h"

namespace game {

class WardrobePetUi;
class WardrobePlayerUi;

// Where the player dresses: he stands above all that there is, wears what was tapped last, and keeps what is
// his when he closes it.
class CustomizationPopup : public BaseFunctionPopup {
 public:
  // ---- set in the content; lists go by CustomizeType
  std::vector<engine::Ref<BtnColorChanger>> switchCategoryButtons;  // the outfit store's comes last
  std::vector<engine::Ref<engine::SceneObject>> perkInfoPanels;
  std::vector<engine::Ref<engine::Label>> perkInfoTexts;
  engine::Ref<WardrobePlayerUi> playerWardrobeUI;
  engine::Ref<engine::SceneObject> petWardrobeParent;
  engine::Ref<WardrobePetUi> petWardrobeUI;
  engine::Ref<engine::Label> playerNameText;
  engine::Ref<engine::SceneObject> changeNameButton;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::SceneObject> itemParent;
  engine::TemplateRef itemRef;
  engine::Ref<engine::SceneObject> outfitStore;
  std::vector<engine::Color> tabColors;  // of the open one, of the others
  std::vector<engine::Color> tabTextColors;

  static engine::FieldList<CustomizationPopup> Fields();
  static engine::HandlerList Handlers();

  void ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) override;
  void OnClickCloseButton() override;
  // By CustomizeType; what comes behind is the outfit store.
  void OnSwitchCategoryButtonClick(int customizeIndex);
  void ChangePlayerName();

 private:
  using ItemState = CustomizationItem::ItemState;

  void ShowTabs();
  void ShowCurrentCategoryItems();
  engine::FrameTask FillCells(std::vector<WardrobeItem> items);
  CustomizationItem& GetCell(size_t place);
  ItemState StateOf(const WardrobeItem& item) const;
  void UpdateCells();

  void Select(const WardrobeItem& item);
  // What he is seen in: what he has chosen, or what he tries on.
  WardrobeItem Shown(CustomizeType type) const;
  void UpdateLooks();
  void UpdatePerkInfo(CustomizeType type);
  void ShowName();

  std::array<WardrobeItem, 3> chosen_;
  std::optional<WardrobeItem> preview_;  // isn't his
  std::vector<engine::Ref<CustomizationItem>> customizationItems;
  engine::TaskHandle filling_;
};

}  // namespace game
