#include "game/wallet/PlayerCurrencyUIs.h"

namespace game {
namespace {

const engine::Registered<MoneyUI> registeredMoney;
const engine::Registered<GemUI> registeredGem;
const engine::Registered<RvTicketUI> registeredRvTicket;
const engine::Registered<NanoTokenUI> registeredNanoToken;

}  // namespace

}  // namespace game
