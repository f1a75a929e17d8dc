#pragma once

#include <deque>
#include <string>

#include "engine/base/Random.h"

namespace app {

// Somebody who presses whatever there is to press, fast and without a thought. In the end he goes back until
// nothing lies over the game any more, nor is about to; then it must be as free as before.
class Fumbler {
 public:
  Fumbler(int presses, uint64_t seed) : left_(presses), random_(seed) {}

  // In each frame, with the seconds since the first one; true when he is done. Throws a StepFailure that
  // tells what he did last when something stays in the way.
  bool Step(double time);

 private:
  void PressSomething();
  void GoBack();

  int left_;
  int backs_ = 0;
  double next_ = 0;
  bool isOfferOnItsWay_ = false;
  int waits_ = 0;
  engine::Random random_;
  std::deque<std::string> last_;
};

}  // namespace app
