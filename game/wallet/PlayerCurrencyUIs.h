#pragma once

#include "game/wallet/CurrencyUI.h"

namespace game {

class MoneyUI : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<MoneyUI>(); }
  CurrencyType GetCurrencyType() const override { return CurrencyType::Money; }

 protected:
  int PresentAmount() const override;
};

class GemUI : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<GemUI>(); }
  CurrencyType GetCurrencyType() const override { return CurrencyType::Gem; }

 protected:
  int PresentAmount() const override;
};

// Tickets that pay for what else a video would.
class RvTicketUI : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<RvTicketUI>(); }
  CurrencyType GetCurrencyType() const override { return CurrencyType::RvTicket; }

 protected:
  int PresentAmount() const override;
};

class NanoTokenUI : public CurrencyUI {
 public:
  static auto Fields() { return CurrencyUI::Fields() + engine::NoFields<NanoTokenUI>(); }
  CurrencyType GetCurrencyType() const override { return CurrencyType::NanoToken; }

 protected:
  int PresentAmount() const override;
};

}  // namespace game
