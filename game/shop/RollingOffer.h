#pragma once

#include "engine/scene/Assets.h"
#include "game/ads/RvPurchase.h"
#include "game/shop/RollingOfferConfigsTable.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// A link of the chain: what it holds, and the ways to have it once it is the first one.
class RollingOffer : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> rollingRewards;
  engine::TemplateRef reward;
  engine::Ref<engine::SceneObject> lockIcon;
  engine::Ref<engine::SceneObject> freeButton;
  engine::Ref<engine::SceneObject> notificationRedDot;  // at the first one of the day
  engine::Ref<engine::SceneObject> claimBtn;            // for a video or a ticket
  engine::Ref<GemPurchaseButton> gemButton;
  engine::Ref<engine::SceneObject> rvButtonGroup;  // instead of both, where tickets have buttons of their own

  static engine::FieldList<RollingOffer> Fields();
  static engine::HandlerList Handlers();

  void SetRollingOffer(RollingOfferConfigsTable::Row offer, bool isLocked);

  void GetFreeReward() { Claim(RvPayment::Free); }
  void GetRVReward() { Claim(RvPayment::Video); }
  void GetSkipitReward() { Claim(RvPayment::Ticket); }
  void GetGemReward() { Claim(RvPayment::Gem); }

 private:
  void ShowWays(bool areThere);
  void Claim(RvPayment payment);
  void Finish();

  RollingOfferConfigsTable::Row offer_;
  bool isPaying_ = false;
};

}  // namespace game
