#pragma once

#include "engine/base/PerRun.h"
#include "engine/scene/Time.h"

namespace game {

// The game's time stands still as long as anybody holds it, and then goes on as it went before. Whoever comes
// second shares it, so that it doesn't matter who ends first.
class Standstill {
 public:
  static std::shared_ptr<const Standstill> Hold() {
    static engine::PerRun<std::weak_ptr<const Standstill>> current;
    auto held = current->lock();
    if (!held) *current = held = std::make_shared<const Standstill>();
    return held;
  }

  Standstill() { engine::Time::SetScale(0); }
  ~Standstill() { engine::Time::SetScale(scaleBefore_); }
  Standstill(const Standstill&) = delete;
  Standstill& operator=(const Standstill&) = delete;

 private:
  const float scaleBefore_ = engine::Time::Scale();
};

}  // namespace game
