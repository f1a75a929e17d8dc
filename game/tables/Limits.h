#pragma once

#include <algorithm>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Enumeration.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

namespace game {

// Whether the table of that name, the graph of a store or an event, has the thing.
bool HasNode(std::string_view graph, std::string_view key);
// Raises an engine::FormatError unless its store has it.
void RequireNode(const std::string& key);
bool IsColor(std::string_view text);

// Which values of a cell make sense, where its type allows others, too:
//
//   {"stack_value", &PlayerUpgradeLevel::StackValue, Between(1, 1000)}
//
// For any other one the default counts, which is therefore one that makes sense, and the log names the cell.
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
constexpr Limits AtLeast(double least) {
  return {.least = least};
}
// More than this nobody can save up, whatever it is paid with.
constexpr Limits kPrices = Between(0, 1e8);
// Of things, coins, times or seconds.
constexpr Limits kCounts = Between(0, 1e6);
// For waits and thresholds: a maker who writes a huge number means never.
constexpr Limits kWaits = Between(0, 2147483647);
// For lists of prices: nothing is to be had for nothing by a slip.
constexpr Limits kLevelPrices{.least = 0, .most = kPrices.most, .inList = 100};
constexpr Limits kStoreNumbers = Between(1, 10);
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
