#pragma once

#include "game/town/StorePopUp.h"

namespace game {

class RemodelOffer;
class StoreStars;

// The same where stores can be built anew: with its stars, and the way to one more.
class RemodelStorePopUp : public StorePopUp {
 public:
  engine::Ref<StoreStars> stars;
  engine::Ref<RemodelOffer> remodel;

  static engine::FieldList<RemodelStorePopUp> Fields();

  void RefreshPopupWithNoAnim(MapName map) override;

 protected:
  void SetPopupType() override;
  bool HasIncome(MapName map) const override;
  bool CollectsIncome() const override { return false; }
};

}  // namespace game
