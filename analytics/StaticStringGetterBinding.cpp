/*
 * Keeps a table of getters by type and method name, filled by Offer(), in which a binding looks up
 * the pair it names. The first check that fails decides the error, and success is simply an empty
 * error.
 */
#include "analytics/StaticStringGetterBinding.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"

namespace analytics {
namespace {

using Methods = engine::OrderedMap<std::string, StaticStringGetterBinding::Getter>;
engine::PerRun<engine::OrderedMap<std::string, Methods>> types;

}  // namespace

// A second offer of the same pair replaces the first.
void StaticStringGetterBinding::Offer(const std::string& type, const std::string& method, Getter getter) {
  (*types)[type][method] = std::move(getter);
}

// A getter that gives None succeeds with an empty value, while one that gives a number, say, is an
// error.
bool StaticStringGetterBinding::TryGetString(std::string& value, std::string& error) const {
  const std::string& type = declaringTypeAssemblyQualifiedName;
  const std::string method = type + "." + staticGetterMethodName + "()";
  value.clear();
  error.clear();
  if (engine::Trim(type).empty()) {
    error = "No declaring type selected.";
  } else if (engine::Trim(staticGetterMethodName).empty()) {
    error = "No static getter method name selected.";
  } else if (const Methods* methods = types->Find(type); !methods) {
    error = "Type not found: " + type;
  } else if (const Getter* getter = methods->Find(staticGetterMethodName); !getter) {
    error = "Missing public static string " + method;
  } else if (const engine::Value given = (*getter)(); const auto* text = given.As<std::string>()) {
    value = *text;
  } else if (!given.IsNone()) {
    error = method + " must return string";
  }
  return error.empty();
}

}  // namespace analytics
