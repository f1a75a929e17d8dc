#pragma once

#include "game/wardrobe/OutfitStoreItem.h"

namespace game {

// The panel that sells three things to wear a day: the template `wardrobe/outfit-store`, which can be placed
// in any popup.
class OutfitStore : public engine::Component {
 public:
  std::vector<engine::Ref<OutfitStoreItem>> itemSlots;
  engine::Ref<engine::Label> remainTimeText;
  engine::Ref<engine::SceneObject> remainTimePanel;  // while the time is known
  engine::Ref<engine::SceneObject> nanoTokenShopButton;

  static auto Fields() {
    return engine::Fields<&OutfitStore::itemSlots, &OutfitStore::remainTimeText,
                          &OutfitStore::remainTimePanel, &OutfitStore::nanoTokenShopButton>();
  }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&OutfitStore::OnNanoTokenShopButtonClick>();
  }

  void OnNanoTokenShopButtonClick();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  engine::FrameTask UpdateTime();
  void InitStoreItem();
  void Debug_refreshItem();
};

}  // namespace game
