/*
 * Does the untyped part of a call: Run takes arguments that are Values already, notes them with
 * the bridge and invokes the operation found by name, while the Read helpers turn Values back into
 * handles and truth values. Whatever doesn't fit ends as an AndroidError.
 */
#include "platform/AndroidObject.h"

#include "engine/base/Text.h"
#include "platform/AndroidBridge.h"

namespace platform {

engine::Value AndroidObject::Run(std::string_view operation, const Arguments& arguments) {
  // Noted before the lookup, so a call of an unknown operation is noted too.
  AndroidBridge::Note(*this, operation, arguments);
  const Operation* found = operations_.Find(operation);
  if (!found) throw AndroidError(engine::Format("{0} has no operation \"{1}\"", className_, operation));
  return Operation(*found)(arguments);  // a copy, since it may replace itself
}

const engine::Value& AndroidObject::GetField(std::string_view field) const {
  if (const engine::Value* value = fields_.Find(field)) return *value;
  throw AndroidError(engine::Format("{0} has no field \"{1}\"", className_, field));
}

AndroidHandle AndroidObject::ReadHandle(const engine::Value& value) {
  // The counterpart of Write, which turns a null handle into None.
  if (value.IsNone()) return nullptr;
  const auto* record = value.As<engine::Value::Record>();
  if (!record || !value.As<AndroidObject>()) throw AndroidError("this is no object");
  return std::static_pointer_cast<AndroidObject>(record->object);
}

bool AndroidObject::ReadBool(const engine::Value& value) {
  // Any other text is false and no error, "TRUE" included.
  if (const auto* text = value.As<std::string>()) return *text == "1" || *text == "true";
  return value.To<bool>();
}

void AndroidObject::CheckCount(size_t expected, size_t given) {
  if (expected != given) {
    throw AndroidError(engine::Format("{0} arguments were given, not {1}", given, expected));
  }
}

}  // namespace platform
