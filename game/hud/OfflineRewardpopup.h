#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/RewardType.h"

namespace game {

enum class MapName : int;

// What the store has earned while the player was away: he may take it, or twice as much for a video, a ticket
// or gems.
class OfflineRewardpopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> rewardAmountText;
  engine::Ref<engine::Button> gemClaimBtn;
  engine::Ref<engine::Label> gemText;
  // One of them is shown: with the ticket as another way to pay for the video, or on a button of its own.
  engine::Ref<engine::SceneObject> oldButtonGroup;
  engine::Ref<engine::SceneObject> newButtonGroup;

  static engine::FieldList<OfflineRewardpopup> Fields();
  static engine::HandlerList Handlers() {
    using P = OfflineRewardpopup;
    return BaseFunctionPopup::Handlers() +
           engine::Handlers<&P::Claim, &P::RvClaim, &P::SkipitClaim, &P::GemClaim>();
  }

  void Claim();
  void RvClaim();
  void SkipitClaim();
  void GemClaim();

  void OnCreated() override;

 private:
  void GiveIncome(bool isDouble);
  void DoubleFor(CurrencyType currency, RewardType logged, int price);
  bool BeginToDouble() const;

  MapName currMap{};
  bool isClaimed = false;
};

}  // namespace game
