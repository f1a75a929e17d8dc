#include "game/store/CustomerController.h"

namespace game {
namespace {

const engine::Registered<CustomerController> registered;

}  // namespace
}  // namespace game
