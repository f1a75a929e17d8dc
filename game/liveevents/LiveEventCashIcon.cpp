#include "game/liveevents/LiveEventCashIcon.h"

namespace game {
namespace {

const engine::Registered<LiveEventCashIcon> registeredLiveEventCashIcon;

}  // namespace
}  // namespace game
