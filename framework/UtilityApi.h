#pragma once

#include <utility>

namespace framework {

class UtilityApi {
 public:
  // Calls what the variable holds, at most once: the variable is empty by then, so the callback may put a new
  // one there.
  template <class Callback, class... Values>
  static void SafeCallback(Callback& callback, Values&&... values) {
    if (const Callback taken = std::exchange(callback, {})) taken(std::forward<Values>(values)...);
  }
};

}  // namespace framework
