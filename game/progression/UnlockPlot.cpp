#include "game/progression/UnlockPlot.h"

namespace game {
namespace {

const engine::Registered<UnlockPlot> registered;

}  // namespace
}  // namespace game
