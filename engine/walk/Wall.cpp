#include "engine/walk/Wall.h"

namespace engine {
namespace {

const Registered<Wall> wall;
const Registered<Obstacle> obstacle;
const Registered<Detour> detour;

}  // namespace
}  // namespace engine
