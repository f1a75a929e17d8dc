#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>

#include "engine/base/Value.h"

namespace analytics {

// A value that is asked for anew whenever a log is made.
struct Getter {
  std::function<engine::Value()> get;
  static engine::FieldList<Getter> Fields() { return {}; }

  // What the value, which may be a getter, stands for right now. One that fails counts as none, and is
  // reported by its name.
  static engine::Value Evaluate(std::string_view name, const engine::Value& value);
  // Without those that stand for nothing.
  static engine::Value::Map Evaluate(engine::Value::Map values);
};

namespace detail {
template <class T>
engine::Value ToValue(const std::optional<T>& value) {
  return value ? engine::Value(*value) : engine::Value();
}
inline engine::Value ToValue(engine::Value value) {
  return value;
}
}  // namespace detail

// What attributes and dimensions may be: a value, one that may be missing, or a function that gives either.
template <class T>
engine::Value ValueOf(T value) {
  if constexpr (std::is_invocable_v<T>) {
    return engine::Value::Of(
        std::make_shared<Getter>(Getter{[get = std::move(value)] { return detail::ToValue(get()); }}));
  } else {
    return detail::ToValue(std::move(value));
  }
}

}  // namespace analytics
