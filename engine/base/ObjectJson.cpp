/*
 * Carries described records into a tree of Values and back, with JSON text at the outer end.
 * ToValue and FromValue go by the form of a Type and call themselves for fields, items and
 * entries, reaching the memory only through untyped pointers and the functions of the description.
 * The pointer must therefore match the type, as nothing here checks it. Writing builds a new tree,
 * while reading changes the value in place and passes over much of what doesn't fit.
 */
#include "engine/base/ObjectJson.h"

#include <cstring>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"

namespace engine {
namespace {

// Calls `visit` with a value of the C++ type that a kind stands for.
template <class Visitor>
decltype(auto) VisitKind(Kind kind, Visitor visit) {
  // The value passed on is empty and only tells the visitor its type. The visitor must return the
  // same type for each kind, since the result type is deduced from all branches.
  switch (kind) {
    case Kind::Bool: return visit(bool());
    case Kind::Char: return visit(char16_t());
    case Kind::Int8: return visit(int8_t());
    case Kind::UInt8: return visit(uint8_t());
    case Kind::Int16: return visit(int16_t());
    case Kind::UInt16: return visit(uint16_t());
    case Kind::Int32: return visit(int32_t());
    case Kind::UInt32: return visit(uint32_t());
    case Kind::Int64: return visit(int64_t());
    case Kind::UInt64: return visit(uint64_t());
    case Kind::Float: return visit(float());
    case Kind::Double: return visit(double());
    case Kind::DateTime: return visit(DateTime());
    default: return visit(std::string());
  }
}

Value ScalarToValue(Kind kind, const void* from) {
  return VisitKind(kind, [from]<class T>(T held) -> Value {
    if constexpr (std::is_arithmetic_v<T>) {
      std::memcpy(&held, from, sizeof(T));  // an enumeration may lie there
      return held;
    } else if constexpr (std::same_as<T, DateTime>) {
      return static_cast<const DateTime*>(from)->Ticks();
    } else {
      return *static_cast<const T*>(from);
    }
  });
}

bool HoldsReferences(const Type& type) {
  return type.form == Form::Reference || (type.element && HoldsReferences(type.element()));
}

// Asked both when writing and when reading, so a name in the JSON can't set a field that is never
// written.
bool IsSaved(const Field& field) {
  return field.mark != FieldMark::NotSaved && !HoldsReferences(field.type());
}

void RecordFromValue(const Type& type, const Value::Map& members, void* record) {
  for (const Field& field : type.fields) {
    const Value* member = IsSaved(field) ? members.Find(field.name) : nullptr;
    if (member) FromValue(field.type(), *member, field.At(record));
  }
  // Runs once the fields are in, even when the JSON named none of them.
  if (type.afterRead) type.afterRead(record);
}

void ListFromValue(const Type& type, const Value::List& items, void* list) {
  // Emptied first so that items start afresh; otherwise members missing in the JSON would keep
  // what an old item at the same index held.
  type.resize(list, 0);
  type.resize(list, items.size());
  // The count is read again after the resize, so the loop stays within a list that took fewer
  // items.
  for (size_t i = 0; i < std::min(items.size(), type.count(list)); ++i) {
    FromValue(type.element(), items[i], type.item(list, i));
  }
}

void MapFromValue(const Type& type, const Value::Map& members, void* map) {
  type.clear(map);
  for (const auto& [name, member] : members) FromValue(type.element(), member, type.entry(map, name));
}

}  // namespace

void ScalarFromValue(Kind kind, const Value& from, void* to) {
  VisitKind(kind, [&]<class T>(T held) {
    if constexpr (std::is_arithmetic_v<T>) {
      // Converted in full before `to` is touched, so a ConversionError leaves the old value: 300
      // for a uint8_t raises and changes nothing.
      held = from.To<T>();
      std::memcpy(to, &held, sizeof(T));
    } else if constexpr (std::same_as<T, DateTime>) {
      *static_cast<DateTime*>(to) = DateTime(from.To<int64_t>());
    } else {
      *static_cast<T*>(to) = from.To<T>();
    }
  });
}

Value ToValue(const Type& type, const void* value) {
  void* const held = const_cast<void*>(value);  // descriptions reach items by pointers that could change them
  switch (type.form) {
    case Form::Scalar:
    case Form::Enumeration: return ScalarToValue(type.kind, value);
    case Form::Written: return type.toJson ? type.toJson(value) : type.write(value);
    case Form::Record: {
      // Must run before the fields are read, and may change the record although the caller passed
      // it as const.
      if (type.beforeWrite) type.beforeWrite(held);
      Value::Map members;
      for (const Field& field : type.fields) {
        if (IsSaved(field)) members[field.name] = ToValue(field.type(), field.At(value));
      }
      return members;
    }
    case Form::List: {
      Value::List items;
      for (size_t i = 0; i < type.count(value); ++i) {
        items.push_back(ToValue(type.element(), type.item(held, i)));
      }
      return items;
    }
    case Form::Map: {
      Value::Map members;
      type.walk(value, [&](const std::string& key, const void* member) {
        members[key] = ToValue(type.element(), member);
      });
      return members;
    }
    case Form::Optional: return type.count(value) > 0 ? ToValue(type.element(), type.item(held, 0)) : Value();
    case Form::Reference: break;
  }
  // A reference comes out as none; as a field it was already dropped by IsSaved.
  return {};
}

void FromValue(const Type& type, const Value& from, void* value) {
  // Handled first because none has a meaning here: it empties the optional, whereas a plain scalar
  // ignores it.
  if (type.form == Form::Optional) {
    type.resize(value, from.IsNone() ? 0 : 1);
    if (!from.IsNone()) FromValue(type.element(), from, type.item(value, 0));
    return;
  }
  const auto* text = from.As<std::string>();
  const auto* members = from.As<Value::Map>();
  const auto* items = from.As<Value::List>();
  if ((type.form == Form::Scalar || type.form == Form::Enumeration) && !from.IsNone()) {
    try {
      ScalarFromValue(type.kind, from, value);
    } catch (const ConversionError&) {
      // It stays as it was.
    }
  }
  if (type.fromJson) type.fromJson(from, value);
  if (type.form == Form::Written && !type.fromJson && text) type.read(*text, value);
  if (type.form == Form::Record && members) RecordFromValue(type, *members, value);
  if (type.form == Form::Map && members) MapFromValue(type, *members, value);
  if (type.form == Form::List && items) ListFromValue(type, *items, value);
}

std::string ToJson(const Type& type, const void* value) {
  return WriteJson(ToValue(type, value));
}

void FromJson(const Type& type, std::string_view json, void* value) {
  const auto read = ReadJson(json);
  if (!read) throw FormatError("no JSON: " + read.Reason());
  // Checked only at the top: a nested record that meets a 5 is just left alone. Both checks come
  // before `value` is touched.
  if (type.form == Form::Record && !read->As<Value::Map>()) {
    throw FormatError("the JSON holds no members for a " + type.name);
  }
  FromValue(type, *read, value);
}

}  // namespace engine
