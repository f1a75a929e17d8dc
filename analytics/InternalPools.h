#pragma once

#include <string>

#include "core/HashMap.h"
#include "engine/base/Value.h"

namespace analytics {

// The fields that a log has for itself.
using LogMap = core::HashMap<std::string, engine::Value>;

// Maps of logs that are gone, so that the next logs find their tables ready.
class InternalPools {
 public:
  // An empty one with room for that many entries.
  static LogMap GetMap(int cap);
  static void Return(LogMap&& map);
  // Keeps none from here on: memory is short, or there will be no more logs.
  static void Clear();
};

}  // namespace analytics
