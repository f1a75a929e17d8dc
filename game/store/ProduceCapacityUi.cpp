#include "game/store/ProduceCapacityUi.h"

namespace game {
namespace {

const engine::Registered<ProduceCapacityUi> registered;

}  // namespace
}  // namespace game
