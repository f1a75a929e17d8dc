/*
 * Replaces getters by what their functions give at this moment, for a single value or a whole map.
 */
#include "analytics/Getter.h"

#include "analytics/QRTClientException.h"
#include "analytics/ZephraCloud.h"
#include "core/Tonsole.h"
#include "engine/base/Text.h"

namespace analytics {

using engine::Value;

Value Getter::Evaluate(std::string_view name, const Value& value) {
  const auto* getter = value.As<Getter>();
  if (!getter) return value;
  try {
    Value found = getter->get();
    if (!found.As<Getter>()) return found;
    // Only one level is followed: a getter that gives another getter lands in the catch below,
    // like a function that fails, and counts as none.
    throw QRTClientException(engine::Format(
        "Functors provided for logging should return final values.\ndog: T={0}, M={1}", "Getter", name));
  } catch (const std::exception& failure) {
    core::Tonsole::NFE(failure, ZephraCloud::Current());
    return {};
  }
}

// Works on its own copy of the map, so the caller's getters stay and can be asked again for the
// next log.
Value::Map Getter::Evaluate(Value::Map values) {
  for (auto& [name, value] : values) {
    if (value.As<Getter>()) value = Evaluate(name, value);
  }
  values.RemoveIf([](const std::string&, const Value& value) { return value.IsNone(); });
  return values;
}

}  // namespace analytics
