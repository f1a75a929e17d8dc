#pragma once

#include <functional>

namespace game {

// Starts what the framework brings for the device, in a fixed order.
class CorvexPlugin {
 public:
  static void InitAll(std::function<void()> callback);
};

}  // namespace game
