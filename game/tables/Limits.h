#pragma once

#include <algorithm>
#include <cmath>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Enumeration.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace game {

// Whether there is a place for the thing in the scene of that graph, a store's or an event's.
bool HasNode(std::string_view graph, std::string_view key);
// These raise an engine::FormatError unless the town has it. A later version's table may speak of more.
void RequireNode(const std::string& key);
void RequireStore(int number);
bool IsColor(std::string_view text);

// Which values of a cell make sense, where its type allows others, too:
//
//   {"stack_value", &PlayerUpgradeLevel::StackValue, Between(1, 1000)}
//
// For less the default counts, which is therefore a value that makes sense; for more, the most: whoever
// writes a huge number for "never" doesn't want the default. The log names the cell.
//
// An upper end stands only where more would take the memory or the time of the device, or hold the player up.
struct Limits {
  double least = std::numeric_limits<double>::lowest();
  double most = std::numeric_limits<double>::max();
  double inList = least;  // counts there, where entries have no default
  bool hasName = false;
  bool isNode = false;
  bool isColor = false;

  template <class T>
  bool Allow(const T& value) const {
    if constexpr (std::is_enum_v<T>) {
      const auto number = static_cast<int64_t>(value);
      const bool isNamed = !hasName || std::ranges::count(engine::EnumerationOf<T>().Members(), number,
                                                          &engine::Enumeration::Member::value) > 0;
      return isNamed && static_cast<double>(number) >= least && static_cast<double>(number) <= most;
    } else if constexpr (std::is_arithmetic_v<T>) {
      return value >= least && value <= most;
    } else if constexpr (std::is_same_v<T, std::string>) {
      return (!isNode || IsNode(value)) && (!isColor || IsColor(value));
    } else {
      return true;
    }
  }
  // What counts for a value that isn't allowed.
  template <class T>
  T Instead(const T& value, const T& otherwise) const {
    if constexpr (std::is_arithmetic_v<T>) {
      if (value > most && std::isfinite(static_cast<double>(value))) return static_cast<T>(most);
    }
    return otherwise;
  }
  template <class T>
  std::string Refusal(const T& value) const {
    if constexpr (std::is_arithmetic_v<T>) {
      return value < least ? engine::Format("{0} is less than {1}", value, least)
                           : engine::Format("{0} is more than {1}", value, most);
    } else if (isColor) {
      return engine::Format("\"{0}\" is no colour", value);
    } else {
      return engine::Format("there is no {0}", value);
    }
  }

 private:
  static bool IsNode(std::string_view key);
};

constexpr Limits Between(double least, double most) {
  return {.least = least, .most = most};
}
// And at most so much that two of them still fit into an int.
constexpr Limits AtLeast(double least) {
  return Between(least, 1e9);
}
constexpr Limits kPrices = AtLeast(0);
// Of things, coins, times or seconds.
constexpr Limits kCounts = AtLeast(0);
// Seconds that a store waits for customers, goods or trucks: with more it would stand still.
constexpr Limits kPauses = Between(0, 60);
// For lists of prices: nothing is to be had for nothing by a slip.
constexpr Limits kLevelPrices{.least = 0, .most = kPrices.most, .inList = 100};
// Of an enumeration, those that have a name.
constexpr Limits Named() {
  return {.hasName = true};
}
// The key of a thing that a store has, "1_12": what waits for any other would never come.
constexpr Limits NodeKey() {
  return {.isNode = true};
}
// "0.9,0.5,0" or, with an alpha, "0.9,0.5,0,1".
constexpr Limits ColorText() {
  return {.isColor = true};
}

}  // namespace game
