/*
 * Turns parsed JSON values into typed data, led by the descriptions in engine::Type. ConvertValue
 * picks a converter by the form of the type, and lists, optionals, records and maps come back to
 * it for what they contain. Errors travel up as exceptions until a record skips the field, a map
 * stops at the entry, or TryRead turns the error of a list into false. Members of records and maps
 * are converted apart from their target and assigned only when complete.
 */
#include "core/DateTimes.h"
#include "core/MiniJson.h"
#include "engine/base/Errors.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::CastError;
using engine::Form;
using engine::Kind;
using engine::Type;
using engine::Value;

[[noreturn]] void Refuse(const Type& type, const Value& value) {
  throw CastError("\"" + MiniJson::ToText(value) + "\" is no " + type.name);
}

// The held type decides how a number is read: a double is Unix seconds, an int64_t is a packed
// date. Whatever fits none of the four cases is refused.
engine::DateTime ToDate(const Type& type, const Value& value) {
  if (const auto* date = value.As<engine::DateTime>()) return *date;
  if (const auto* text = value.As<std::string>()) return DateTimes::FromISO8601(*text);
  if (const auto* seconds = value.As<double>()) return DateTimes::FromUnixSeconds(*seconds);
  const auto* packed = value.As<int64_t>();
  const auto date = packed ? engine::DateTime::Unpack(*packed) : std::nullopt;
  if (!date) Refuse(type, value);
  return *date;
}

// Any text means something, and an empty one none, 0 or false.
Value FromText(Kind kind, const std::string& text) {
  if (text.empty()) return {};
  // Only the first character counts: "0", "false" and "F" are false, while "true", "1" and also
  // "no" are true.
  if (kind == Kind::Bool) return std::string_view("0fF").find(text[0]) == std::string_view::npos;
  if (kind == Kind::Char) return engine::ToUtf16(text)[0];
  return text;
}

void ConvertScalar(const Type& type, const Value& value, void* target) {
  if (type.kind == Kind::DateTime) {
    *static_cast<engine::DateTime*>(target) = ToDate(type, value);
  } else if (type.kind == Kind::Text) {
    *static_cast<std::string*>(target) = MiniJson::ToText(value);
  } else {
    const auto* text = value.As<std::string>();
    engine::ScalarFromValue(type.kind, text ? FromText(type.kind, *text) : value, target);
  }
}

// A text that names no member goes on unchanged, just as a number does, and ScalarFromValue has
// the last word on it.
void ConvertEnumeration(const Type& type, const Value& value, void* target) {
  const auto* name = value.As<std::string>();
  const auto named = name ? type.enumeration().Find(*name) : std::nullopt;
  engine::ScalarFromValue(type.kind, named ? Value(*named) : value, target);
}

// A type with fromJson gets the value as it is, and its read is not tried after that. Without one,
// only a text can be read.
void ConvertWritten(const Type& type, const Value& value, void* target) {
  const auto* text = value.As<std::string>();
  const bool isRead = type.fromJson ? type.fromJson(value, target) : text && type.read(*text, target);
  if (!isRead) Refuse(type, value);
}

void ConvertList(const Type& type, const Value::List& items, void* list) {
  type.resize(list, items.size());
  // The resize need not reach the size asked for, and the loop below would then go past the end.
  if (type.count(list) != items.size()) throw CastError("there is no room for all items in a " + type.name);
  for (size_t i = 0; i < items.size(); ++i) {
    MiniJson::ConvertValue(type.element(), items[i], type.item(list, i));
  }
}

// Converts into a new object, so that a failure halfway leaves the one it is meant for untouched.
std::shared_ptr<void> Make(const Type& type, const Value& value) {
  if (!type.make || !type.assign) throw CastError("a " + type.name + " can't be put in another's place");
  auto made = type.make();
  MiniJson::ConvertValue(type, value, made.get());
  return made;
}

bool FillRecord(const Type& type, const Value::Map& data, void* record) {
  bool isAnyRead = false;
  for (const engine::Field& field : type.fields) {
    const Value* value = field.mark == engine::FieldMark::NotSaved ? nullptr : data.Find(field.name);
    if (!value) continue;
    try {
      // A null in the data converts to nothing, so the field gets the value of a newly made one,
      // and that counts as read.
      field.type().assign(field.At(record), Make(field.type(), *value).get());
      isAnyRead = true;
    } catch (const engine::ConversionError&) {
      // It keeps its value.
    }
  }
  // Runs even when no field could be read.
  if (type.afterRead) type.afterRead(record);
  return isAnyRead;
}

bool FillMap(const Type& type, const Value::Map& data, void* map) {
  try {
    for (const auto& [key, value] : data) {
      const auto made = Make(type.element(), value);
      // entry() adds the key if it is missing, so an unchanged count means that the map had it
      // before. The value is converted first, so one that can't be read leaves no empty entry
      // behind.
      const size_t before = type.count(map);
      void* const entry = type.entry(map, key);
      if (type.count(map) == before) return false;
      type.element().assign(entry, made.get());
    }
    return true;
  } catch (const engine::ConversionError&) {
    return false;
  }
}

}  // namespace

void MiniJson::ConvertValue(const Type& type, const Value& value, void* target) {
  // None leaves the target as it was made: an optional stays empty, and an item of a list keeps
  // what resize gave it.
  if (value.IsNone()) return;
  const auto* members = value.As<Value::Map>();
  const auto* items = value.As<Value::List>();
  switch (type.form) {
    case Form::Scalar: return ConvertScalar(type, value, target);
    case Form::Enumeration: return ConvertEnumeration(type, value, target);
    case Form::Written: return ConvertWritten(type, value, target);
    case Form::Record:
    case Form::Map:
      if (!members) Refuse(type, value);
      // The result is dropped: a nested record counts as converted even if none of its fields
      // could be read, and a nested map keeps the entries it took before it stopped.
      ReflectFields(type, *members, target);
      return;
    case Form::List:
      if (!items) Refuse(type, value);
      return ConvertList(type, *items, target);
    case Form::Optional:
      type.resize(target, 1);
      return ConvertValue(type.element(), value, type.item(target, 0));
    case Form::Reference: Refuse(type, value);
  }
}

bool MiniJson::ReflectFields(const Type& type, const Value::Map& data, void* target) {
  if (type.fromJson) return type.fromJson(data, target);
  if (type.form == Form::Map) return FillMap(type, data, target);
  return type.form == Form::Record && FillRecord(type, data, target);
}

bool MiniJson::TryRead(const Type& type, const Value& parsed, void* target) {
  if (type.fromJson) return type.fromJson(parsed, target);
  if (const auto* members = parsed.As<Value::Map>()) return ReflectFields(type, *members, target);
  if (type.form != Form::List || !parsed.As<Value::List>()) return false;
  // On false the list may already have its new size and some of its items.
  try {
    ConvertValue(type, parsed, target);
    return true;
  } catch (const engine::ConversionError&) {
    return false;
  }
}

}  // namespace core
