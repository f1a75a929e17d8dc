#include "game/store/CarDeliveryUIView.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryUIView> registered;

}  // namespace
}  // namespace game
