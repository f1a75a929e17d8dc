#pragma once

#include <map>

#include "engine/ui/Group.h"
#include "engine/ui/ScrollView.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/shop/ShopCard.h"
#include "game/shop/ShopEvents.h"

namespace game {

struct OnGachaResultVisibleEvent;

// The shop: cards one below the other. Whatever changes what is for sale makes it look at their rules again.
class IapStorePopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::ScrollView> cards;
  engine::Ref<engine::SceneObject> list;
  engine::Ref<engine::Group> group;

  using BasePopup::ShowPopUp;
  static engine::FieldList<IapStorePopup> Fields();

  void ShowPopUp(TargetPackType page, engine::Callback<> onShow, engine::Callback<> onClose);
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void RefreshCards();
  engine::FrameTask SnapTo(TargetPackType page);
  void OnGachaResultVisible(OnGachaResultVisibleEvent& event);
  void Lock() { group->Interactable = false; }
  void OnPurchaseOver(OnIAPPurchaseAnimEndEvent& event);

  std::map<std::string_view, engine::Ref<engine::SceneObject>> shown_;  // by their looks
};

}  // namespace game
