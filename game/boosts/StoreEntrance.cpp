/*
 * Registers the place below which the customer boost puts its customer.
 */
#include "game/boosts/StoreEntrance.h"

namespace game {
namespace {

const engine::Registered<StoreEntrance> registeredStoreEntrance;

}  // namespace
}  // namespace game
