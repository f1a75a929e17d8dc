#pragma once

#include "engine/ui/Label.h"
#include "game/ads/RvButtonGroup.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

enum class MapName : int;

// What the store has earned while the player was away: he may take it, or twice as much for a video, a ticket
// or gems.
class OfflineRewardpopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> rewardAmountText;
  engine::Ref<RvButtonGroup> rvButtonGroup;  // for twice as much

  static engine::FieldList<OfflineRewardpopup> Fields();
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() + engine::Handlers<&OfflineRewardpopup::Claim>();
  }

  void Claim();
  void ClaimDouble(RvPayment payment);

  void OnCreated() override;
  void OnStart() override;

 private:
  void GiveIncome(bool isDouble);
  void DoubleForVideo();

  MapName currMap{};
  bool isClaimed = false;
};

}  // namespace game
