#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Value.h"

namespace core {

class Lists {
 public:
  // A member of a JSON object as a T, also when it is held as something else that can mean one: the text "42"
  // as a number. None when it is missing, or a list or map that was not asked for. Raises an
  // engine::ConversionError when the text says no number, or one that is too large.
  template <class T>
  static std::optional<T> Find(const engine::Value::Map& map, std::string_view key) {
    const engine::Value* held = map.Find(key);
    if (!held || held->IsNone()) return std::nullopt;
    if (const T* same = held->As<T>()) return *same;
    if constexpr (engine::detail::KindOf<T>() != engine::Kind::Object) {
      if (held->GetKind() != engine::Kind::Object) return held->To<T>();
    }
    return std::nullopt;
  }
};

}  // namespace core
