#include "game/stage/AlwaysSeen.h"

namespace game {
namespace {

const engine::Registered<AlwaysSeen> registeredAlwaysSeen;

}  // namespace
}  // namespace game
