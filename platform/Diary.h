#pragma once

#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace platform {

// What the game did outside itself while nobody could see it: a JSON object a line in "outside.jsonl" of the
// data folder.
class Diary {
 public:
  // `what` is a word for it, such as "mail"; the details follow it.
  static void Write(std::string_view what, const engine::Value::Map& details);
  // That word of the last thing in this run, or "none".
  static std::string Last();
};

}  // namespace platform
