#include "game/progression/StorePopUp.h"

namespace game {
namespace {

const engine::Registered<StorePopUp> registered;

}  // namespace
}  // namespace game
