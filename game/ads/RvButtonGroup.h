#pragma once

#include <optional>

#include "engine/ui/Group.h"
#include "game/ads/RvButtonUI.h"
#include "game/ads/RvPayment.h"
#include "game/ads/SkipItOrGemButton.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// The buttons for what can be had for a video, or for a ticket or gems instead;
// `templates/popups/ways-to-pay` are all of them. Each keeps its place as long as they are shown, and takes
// the price that stands on it.
//
//   ways->OnChosen() += engine::Callback<RvPayment>::To<&MyPopup::Pay>(this);
class RvButtonGroup : public engine::Component {
 public:
  engine::Ref<SkipItOrGemButton> skipItOrGemButton;  // where tickets have a button of their own
  engine::Ref<RvButtonUI> rvButton;
  engine::Ref<GemPurchaseButton> gemButton;  // where they go in place of the video; may be missing
  engine::Ref<engine::Group> canvasGroup;

  static engine::FieldList<RvButtonGroup> Fields();
  static engine::HandlerList Handlers();

  engine::CallbackList<RvPayment>& OnChosen() { return onChosen_; }
  // For what costs something else than a boost.
  void SetGemPrice(int price);
  void SetInteractable(bool isInteractable);
  void SetEnable(bool isEnable);

  void PayByVideo() { onChosen_(RvPayment::Video); }
  void PayByTicket() { onChosen_(RvPayment::Ticket); }
  void PayByGems() { onChosen_({RvPayment::Gem, shownPrice_}); }

  void OnCreated() override { rvButton->SetAmongOthers(); }
  void OnEnabled() override;

 private:
  void ShowPrice(int price);

  engine::CallbackList<RvPayment> onChosen_;
  std::optional<int> ownPrice_;
  int shownPrice_ = 0;
};

}  // namespace game
