#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/boosts/BoostOfferPopup.h"

namespace game {

struct OnRvOverstockTimerUpdated;

// Offers a shelf that is filled at once, and doesn't run empty for some minutes.
class RvOverstockBoostPopup : public BoostOfferPopup {
 public:
  engine::Ref<engine::Image> itemIcon;
  engine::Ref<engine::Label> timerText;  // how long the offer lasts
  engine::Ref<engine::Label> itemNameText;
  engine::Ref<engine::Label> durationText;

  static engine::FieldList<RvOverstockBoostPopup> Fields();

  void ShowPopup(int id, engine::Callback<> onShow, engine::Callback<> onClose);

  void OnStart() override;

 protected:
  RvPurchase Offer() const override;
  std::string ConfirmedName() const override { return "rv_overstock_boost_pop_up"; }
  std::string Choice() const override { return "rv_overstock_boost"; }

 private:
  void OnTimerUpdated(OnRvOverstockTimerUpdated& event);

  int itemId = -1;
};

}  // namespace game
