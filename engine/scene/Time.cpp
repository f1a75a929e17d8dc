/*
 * Advance adds game time to fixedRest, from which TakeFixedSteps then draws whole physics steps.
 */
#include "engine/scene/Time.h"

#include <algorithm>

namespace engine {

Time::State Time::state;

void Time::Advance(double seconds) {
  constexpr double kLongestStep = 1.0 / 3;
  ++state.frame;
  state.realNow += seconds;
  state.realDelta = static_cast<float>(seconds);
  // Later frames go a tenth of the way: from 0.02 towards 0.03 gives 0.021.
  state.smoothDelta =
      state.frame == 1 ? state.realDelta : state.smoothDelta + (state.realDelta - state.smoothDelta) * 0.1f;
  const double step = std::min(seconds, kLongestStep) * state.scale;
  state.delta = static_cast<float>(step);
  state.now += step;
  state.fixedRest += step;
}

int Time::TakeFixedSteps() {
  // Sixty frames make thirty steps also when their sums fall a hair short.
  constexpr double kRounding = 1e-9;
  // A rest of 0.05 gives one step and leaves about 0.0167 for later frames.
  const int steps = static_cast<int>((state.fixedRest + kRounding) / kFixedStep);
  state.fixedRest -= steps * static_cast<double>(kFixedStep);
  return steps;
}

}  // namespace engine
