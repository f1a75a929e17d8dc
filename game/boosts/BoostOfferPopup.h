#pragma once

#include "game/ads/RvPurchase.h"
#include "game/ads/SkipItOrGemButton.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// Sells a boost for a video, a ticket or some gems. It closes once the player has it, and stays open when he
// can't pay or the video fails.
class BoostOfferPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> rvButton;
  engine::Ref<GemPurchaseButton> gemButton;
  engine::Ref<SkipItOrGemButton> skipItOrGemButton;  // in its place, where tickets have buttons of their own

  static engine::FieldList<BoostOfferPopup> Fields();
  static engine::HandlerList Handlers();

  void OnClickRvButton() { Pay(RvPayment::Video); }
  void OnClickSkipitButton() { Pay(RvPayment::Ticket); }
  void OnClickGemButton() { Pay(RvPayment::Gem); }
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;

 protected:
  virtual RvPurchase Offer() const = 0;
  // What the analytics call that it was bought, and what was chosen.
  virtual std::string ConfirmedName() const = 0;
  virtual std::string Choice() const = 0;

 private:
  engine::FrameTask Watch();
  void UpdateButtons();
  void Pay(RvPayment payment);
  void LogSale(bool isForTicket) const;

  bool isPaying_ = false;
};

}  // namespace game
