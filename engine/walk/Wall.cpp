#include "engine/walk/Wall.h"

namespace engine {
namespace {

const Registered<Wall> wall;
const Registered<Obstacle> obstacle;

}  // namespace
}  // namespace engine
