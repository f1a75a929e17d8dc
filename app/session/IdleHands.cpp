/*
 * Adds up, for each worker, the seconds in which neither his position nor his load changed while
 * he carried something, and keeps the longest such spell.
 */
#include "app/session/IdleHands.h"

#include "engine/scene/World.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceHandler.h"

namespace app {

void IdleHands::Look(double seconds) {
  engine::World::Visit<game::ResourceHandler>([&](const game::ResourceHandler& worker) {
    const State now{worker.Owner().Position(), worker.inHandItemsController().InHandItemNum()};
    auto& [last, idle] = states_[worker.GetId()];
    // A step or a changed load starts the count at zero again.
    idle = now.carried > 0 && now == last ? idle + seconds : 0;
    last = now;
    longest_ = std::max(longest_, idle);
  });
}

}  // namespace app
