#pragma once

#include <string>

#include "engine/base/PerRun.h"

namespace game {

// Where in the game an advertisement was asked for last. Nothing in the game uses it yet.
class AdSourceTracker {
 public:
  static const std::string& GetCurrentSource() { return *CurrentSource; }
  static void SetCurrentSource(std::string source) { *CurrentSource = std::move(source); }

 private:
  static inline engine::PerRun<std::string> CurrentSource{[] { return std::string("undefined"); }};
};

}  // namespace game
