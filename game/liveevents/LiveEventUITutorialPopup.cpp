#include "game/liveevents/LiveEventUITutorialPopup.h"

namespace game {
namespace {

const engine::Registered<LiveEventUITutorialPopup> registeredLiveEventUITutorialPopup;

}  // namespace
}  // namespace game
