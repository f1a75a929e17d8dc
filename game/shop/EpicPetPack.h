#pragma once

#include "game/wallet/GemPurchaseButton.h"

namespace game {

// The cat of the starter pack, for gems: for whoever let that pack go.
class EpicPetPack : public engine::Component {
 public:
  engine::Ref<GemPurchaseButton> buyButton;
  engine::Ref<engine::Image> pet;

  static engine::FieldList<EpicPetPack> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&EpicPetPack::OnClickBuyEpicCat>(); }

  void OnClickBuyEpicCat();

  void OnCreated() override;
};

}  // namespace game
