#include "game/liveevents/LiveEventManager.h"
#include "game/services/LoggedEvent.h"

// What events of the analytics tell of live events.

namespace game {
namespace {

const LoggedFact isStarted{"is_event_started", [] { return LiveEventManager::Instance().IsEventStarted(); }};
const LoggedFact isCompleted{"is_event_completed",
                             [] { return LiveEventManager::Instance().IfStoreComplete(); }};
const LoggedFact money{"le_coin_bal", [] { return LiveEventManager::Instance().MoneyAmount(); }};
const LoggedFact energy{"energy_bal", [] { return LiveEventManager::Instance().TotalEnergy(); }};

}  // namespace
}  // namespace game
