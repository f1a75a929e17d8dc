#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct OnCurrencyUpdated;

// A button with a price that is no money of this world. It can be pressed while the player has as much.
class GemPurchaseButton : public engine::Component {
 public:
  CurrencyType currency = CurrencyType::Gem;
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Label> text;

  static engine::FieldList<GemPurchaseButton> Fields();

  void SetPrice(int price);
  int Price() const { return price_; }  // as it stands there

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnCurrencyChanged(OnCurrencyUpdated&) { Refresh(); }
  void Refresh();

  int price_ = 0;
};

}  // namespace game
