#pragma once

#include <span>
#include <string>

#include "engine/base/Type.h"
#include "engine/base/Value.h"

namespace core {

// How this library's JSON holds values, and how it turns them into others:
//   dates are ISO 8601 texts in UTC, enumerations stand by name, floats with all the digits of a double;
//   a number, bool, text, date or enumeration is read from whatever can mean one.
// The grammar itself is that of engine/base/Json.h. Callers go through JsonAuthority.
class MiniJson {
 public:
  using Value = engine::Value;

  // A class of scene objects, components and the like, with all that derive from it.
  struct ObjectType {
    template <class T>
    static ObjectType Of() {
      return {&engine::TypeOf<T>(),
              [](const engine::Object* object) -> const void* { return dynamic_cast<const T*>(object); }};
    }
    const engine::Type* type;
    const void* (*cast)(const engine::Object* object);  // none when it is of another class
  };

  // `data` points to something of that type. Of objects it says no more than that they are there, unless
  // their class is one of the white ones. Raises an engine::OverflowError when it is nested too deeply.
  static std::string Serialize(const engine::Type& type, const void* data, bool pretty,
                               std::span<const ObjectType> whiteTypes = {});

  // A text is itself, none is empty, anything else is its JSON.
  static std::string ToText(const Value& value);

  // Turns a value into one of that type at `target`, which nobody has changed since it was made. Raises an
  // engine::ConversionError, and may have changed a part of it by then.
  static void ConvertValue(const engine::Type& type, const Value& value, void* target);

  // Gives a record the fields that `data` names, each of them new from the ground up. One that can't be read
  // keeps its value. False when none could be.
  // A map takes all entries, up to the first one that it has already or that can't be read: then false.
  static bool ReflectFields(const engine::Type& type, const Value::Map& data, void* target);

  // Fills what was just made from a whole text. A number or a text is no record, list or map.
  static bool TryRead(const engine::Type& type, const Value& parsed, void* target);
};

}  // namespace core
