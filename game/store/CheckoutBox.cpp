#include "game/store/CheckoutBox.h"

namespace game {
namespace {

const engine::Registered<CheckoutBox> registered;

}  // namespace
}  // namespace game
