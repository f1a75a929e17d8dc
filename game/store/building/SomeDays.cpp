/*
 * Chooses once, when the component starts, by the number of the local day, so a midnight passed
 * during play changes nothing.
 */
#include "game/store/building/SomeDays.h"

#include "engine/base/Clock.h"

namespace game {
namespace {

const engine::Registered<SomeDays> registeredSomeDays;

}  // namespace

void SomeDays::OnStart() {
  if (!Thing) return;
  const int64_t day = engine::Clock::LocalNow().Ticks() / engine::TimeSpan::kPerDay;
  // With 3, days 0, 3 and 6 show it; a zero must be ruled out before the remainder is taken.
  Thing->SetActive(Every > 0 && day % Every == 0);
}

}  // namespace game
