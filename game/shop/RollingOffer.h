#pragma once

#include "engine/scene/Assets.h"
#include "game/ads/RvButtonGroup.h"
#include "game/shop/RollingOfferConfigsTable.h"

namespace game {

// A link of the chain: what it holds, and the ways to have it once it is the first one.
class RollingOffer : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> rollingRewards;
  engine::TemplateRef reward;
  engine::Ref<engine::SceneObject> lockIcon;
  engine::Ref<engine::SceneObject> freeButton;
  engine::Ref<engine::SceneObject> notificationRedDot;  // at the first one of the day
  engine::Ref<RvButtonGroup> rvButtonGroup;

  static engine::FieldList<RollingOffer> Fields();
  static engine::HandlerList Handlers();

  void SetRollingOffer(RollingOfferConfigsTable::Row offer, bool isLocked);

  void GetFreeReward() { Claim(RvPayment::Free); }
  void Claim(RvPayment payment);

  void OnCreated() override;

 private:
  void ShowWays(bool areThere);
  void Finish();

  RollingOfferConfigsTable::Row offer_;
  bool isPaying_ = false;
};

}  // namespace game
