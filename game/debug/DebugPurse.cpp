// What the player has of each currency.

#include <algorithm>

#include "game/debug/DebugCommand.h"
#include "game/debug/RunningEvent.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassProperties.h"
#include "game/wallet/ValueManager.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

// The currency is a template argument, so that each one yields a plain function without
// parameters, as .now in the table wants it.
template <CurrencyType Type>
std::string Amount() {
  return std::to_string(Wallet::Of(Type).Amount());
}
// Set is a pointer to a method of ValueManager, so one body serves four currencies. A negative
// amount becomes 0 before it is passed on.
template <auto Set>
void SetAmount(int amount) {
  (Needed(ValueManager::Instance()).*Set)(std::max(amount, 0));
}

std::string Medals() {
  return std::to_string(PlayerPrefsProperties::BattlePassTrackMedals());
}
void SetMedals(int medals) {
  BattlePassManager::Instance().DebugSetMedal(std::max(medals, 0));
}

// The amount is a change and not a new total, so unlike the setters above it isn't held at 0 or
// more.
void AddEnergy(int amount) {
  RunningEvent().ChangeEnery(amount, /*isNoAnim=*/false, /*updateUI=*/true);
}
void Get1000LEcash() {
  RunningEvent().ChangeMoneyAmount(1000, /*isNoAnim=*/false, /*updateUI=*/true);
}

// Each entry that replaces an amount has a reader for the present one. The last two only add
// something, and have none.
const DebugSection purse{
    10,
    "Purse",
    {{"money",
      "Money",
      &SetAmount<&ValueManager::DebugSetMoneyAmount>,
      {.now = &Amount<CurrencyType::Money>}},
     {"gems", "Gems", &SetAmount<&ValueManager::DebugSetGemAmount>, {.now = &Amount<CurrencyType::Gem>}},
     {"tickets",
      "Tickets for videos",
      &SetAmount<&ValueManager::DebugSetRvTicketAmount>,
      {.now = &Amount<CurrencyType::RvTicket>}},
     {"tokens",
      "Tokens",
      &SetAmount<&ValueManager::DebugSetNanoTokenAmount>,
      {.now = &Amount<CurrencyType::NanoToken>}},
     {"medals", "Medals of the pass", &SetMedals, {.now = &Medals}},
     {"energy", "More energy in a live event", &AddEnergy},
     {"event-money", "1000 more in a live event", &Get1000LEcash}}};

}  // namespace
}  // namespace game
