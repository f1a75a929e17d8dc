#pragma once

#include "engine/scene/Component.h"
#include "game/hud/HudEvents.h"

namespace game {

// Thanks the player for what he has bought, and celebrates it. What support has given him announces itself.
class PurchaseFeedback : public engine::Component {
 public:
  static engine::FieldList<PurchaseFeedback> Fields() { return {}; }

  void OnCreated() override;

 private:
  void OnBuyNoAds(OnBuyNoAdsEvent& event);
  void OnBuyStarterPack(OnBuyStarterPackEvent& event);
  void OnBuyResourcePack(OnBuyResourcePackEvent& event);
  void OnBuyBattlePass(OnBuyBattlePassEvent& event);
  void OnBuyRvTickets(OnBuyRvTicketsEvent& event);
  void OnBuyGems(OnBuyGemsEvent& event);
  void OnBuyEnergy(OnBuyEnergyEvent& event);
  void OnBuyLiveEventEmployeeHat(OnBuyLiveEventEmployeeHatEvent& event);
};

}  // namespace game
