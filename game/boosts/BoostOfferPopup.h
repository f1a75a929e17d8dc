#pragma once

#include "game/ads/RvButtonGroup.h"
#include "game/ads/RvPurchase.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Sells a boost for a video, a ticket or some gems. It closes once the player has it, and stays open when he
// can't pay or the video fails.
class BoostOfferPopup : public BaseFunctionPopup {
 public:
  engine::Ref<RvButtonGroup> rvButtonGroup;

  static engine::FieldList<BoostOfferPopup> Fields();

  void Pay(RvPayment payment);
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  virtual RvPurchase Offer() const = 0;
  // What the analytics call that it was bought, and what was chosen.
  virtual std::string ConfirmedName() const = 0;
  virtual std::string Choice() const = 0;

 private:
  void LogSale(RvPayment payment) const;

  bool isPaying_ = false;
};

}  // namespace game
