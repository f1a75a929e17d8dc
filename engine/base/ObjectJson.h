#pragma once

#include <string>
#include <string_view>

#include "engine/base/Type.h"
#include "engine/base/Value.h"

// Described records as JSON and back: the fields by their names, enumerations as integers, dates as ticks,
// vectors by their axes, other small values such as colours in their text form. References to scene objects
// and fields marked `NotSaved` are left out.
//
// A record that is kept in another shape than it is used in says how:
//   void OnBeforeWrite();   fills the fields that are written
//   void OnAfterRead();     makes the rest from them
// Either may raise, which reaches the caller.

namespace engine {

// `value` points to something of that type.
Value ToValue(const Type& type, const void* value);
// What the value doesn't name, or names with null or with something that doesn't fit, stays as it was;
// members that the record doesn't know are ignored.
void FromValue(const Type& type, const Value& from, void* value);
// One value of a kind, or an enumeration as its integer. Raises a ConversionError when it doesn't fit.
void ScalarFromValue(Kind kind, const Value& from, void* value);

template <class T>
Value ToValue(const T& record) {
  return ToValue(TypeOf<T>(), &record);
}
template <class T>
void FromValue(const Value& from, T& record) {
  FromValue(TypeOf<T>(), from, &record);
}

std::string ToJson(const Type& type, const void* value);
// Raises a FormatError when the text is no JSON.
void FromJson(const Type& type, std::string_view json, void* value);

template <class T>
std::string ToJson(const T& record) {
  return ToJson(TypeOf<T>(), &record);
}
template <class T>
void FromJson(std::string_view json, T& record) {
  FromJson(TypeOf<T>(), json, &record);
}

}  // namespace engine
