#pragma once

#include <functional>
#include <optional>
#include <string>

namespace platform {

// What the store that takes play money asks for its wares. It has no list of its own: the game says it.
class PriceList {
 public:
  static constexpr const char* kCurrency = "USD";

  // Finds the price as players read it, such as "$1.99", and nothing for what isn't sold.
  using Find = std::function<std::string(const std::string& product)>;
  static void Set(Find find);
  static std::optional<double> PriceOf(const std::string& product);
};

}  // namespace platform
