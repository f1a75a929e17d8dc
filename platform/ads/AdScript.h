#pragma once

#include <string>

#include "engine/base/Type.h"

namespace platform {

// How the stand-in networks behave. It is read from `ads.json` in the data folder, if there is one, and tests
// change it while the game runs.
//
//   start, load    well, fail or silent: never an answer
//   show           well, unpaid (closed before the reward), fail or silent: neither a picture nor an answer
//   consent        how the form about the player's data is answered: ask him, yes, no, fail or silent
struct AdScript {
  std::string start = "well";
  double startSeconds = 0.5;
  std::string load = "well";
  double loadSeconds = 1.5;
  std::string show = "well";
  double showSeconds = 10;       // where nobody shows films
  bool isOnOtherThread = false;  // answers come on a thread of the network's own
  std::string consent = "ask";

  static AdScript& Current();
  static auto Fields() {
    return engine::Fields<&AdScript::start, &AdScript::startSeconds, &AdScript::load, &AdScript::loadSeconds,
                          &AdScript::show, &AdScript::showSeconds, &AdScript::isOnOtherThread,
                          &AdScript::consent>();
  }
};

}  // namespace platform
