#pragma once

#include "game/wallet/CurrencyUI.h"

namespace game {

// The event's money where only its picture matters: the text beside it stays as it was drawn.
// Nothing in the game uses it yet.
class LiveEventCashIcon : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<LiveEventCashIcon>(); }

  CurrencyType GetCurrencyType() const override { return CurrencyType::LE_money; }

  void OnEnabled() override {}
};

}  // namespace game
