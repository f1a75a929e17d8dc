#include "game/store/CustomerUIView.h"

namespace game {
namespace {

const engine::Registered<CustomerUIView> registered;

}  // namespace
}  // namespace game
