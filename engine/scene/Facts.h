#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Object.h"

namespace engine {

// What a script, a test or somebody who looks for a bug may ask a running game: "scene", "player", "money".
// Whoever knows a fact registers it by name; it is gone with its owner.
class Facts {
 public:
  static void Add(const std::string& name, const Object& owner, std::function<std::string()> tell);
  static void Add(const std::string& name, std::function<std::string()> tell);
  static std::optional<std::string> Get(const std::string& name);
  static std::vector<std::string> Names();

  // "=", "!=", "<", "<=", ">" and ">=": numbers where both are, else texts. None for another sign.
  static std::optional<bool> Compare(const std::string& left, const std::string& sign,
                                     const std::string& right);
};

}  // namespace engine
