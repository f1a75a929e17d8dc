#include "game/ads/RvPayment.h"

#include "game/growth/RvBoosterConfigTable.h"

namespace game {

RvPayment::RvPayment(Way way)
    : RvPayment(way, way == Gem      ? RvBoosterConfigTable::BoostCost()
                     : way == Ticket ? 1
                                     : 0) {}

}  // namespace game
