#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"

namespace game {

// The shop's card of the premium pass: what its levels give together, and what it costs.
class BattlePass : public engine::Component {
 public:
  engine::Ref<engine::Label> priceText;
  engine::Ref<engine::Label> petBoxNum;
  engine::Ref<engine::Label> outfitBoxNum;
  engine::Ref<engine::Label> cashNum;
  engine::Ref<engine::Label> nanotokenNum;
  engine::Ref<engine::Label> gemNum;
  engine::Ref<engine::Label> skipTicketNum;
  engine::Ref<engine::Label> timeText;

  static engine::FieldList<BattlePass> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&BattlePass::OnClickBuyBattlePass>(); }

  // Once a season, to whoever knows the pass.
  static bool IsForSale();
  // The way from elsewhere to where it is sold.
  static void OpenShop(engine::Callback<> onClose = {});

  void OnClickBuyBattlePass();

  void OnCreated() override;

 private:
  void ShowTimeLeft();
};

}  // namespace game
