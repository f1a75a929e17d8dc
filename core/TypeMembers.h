#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

#include "core/MiniJson.h"
#include "engine/base/Type.h"

namespace core {

// What the description of a type says of it. See engine/base/Type.h for how types are described; where a type
// is asked for, there may be none.
class TypeMembers {
 public:
  using Type = engine::Type;
  using Field = engine::Field;
  using FieldMark = engine::FieldMark;

  // "int", "Shelf.State", "vector<string>"; "null" for no type.
  static std::string_view NiceName(const Type* type) {
    return type ? std::string_view(type->name) : std::string_view("null");
  }
  template <class T>
  static std::string_view NiceName() {
    return engine::TypeName<T>();
  }

  static bool IsDefined(const Field& field, FieldMark mark) {
    return (static_cast<int>(field.mark) & static_cast<int>(mark)) != 0;
  }
  static bool AreAnyDefined(const Field& field, std::initializer_list<FieldMark> marks) {
    return std::ranges::any_of(marks, [&](FieldMark mark) { return IsDefined(field, mark); });
  }
  static bool IsHidden(const Field& field) { return IsDefined(field, FieldMark::Hidden); }

  static bool IsArrayOrList(const Type* type) { return type && type->form == engine::Form::List; }
  // None for what is no list.
  static const Type* GetListElementType(const Type* type) {
    return IsArrayOrList(type) ? &type->element() : nullptr;
  }
  // A vector, a colour or another small value of the engine's, or lists of them.
  static bool IsEngineStruct(const Type* type);

  static bool IsDefaultConstructible(const Type* type) { return type && type->make; }
  // None when it can't be made without arguments.
  static std::shared_ptr<void> ConstructDefault(const Type* type) {
    return IsDefaultConstructible(type) ? type->make() : nullptr;
  }
  // Out of whatever can mean one; raises an engine::ConversionError for the rest.
  static std::shared_ptr<void> ConstructWith(const Type* type, const engine::Value& argument) {
    auto made = ConstructDefault(type);
    if (made) MiniJson::ConvertValue(*type, argument, made.get());
    return made;
  }

  // Those of its bases too; none when there is no such field.
  static const Field* TryGetField(const Type* type, std::string_view name) {
    return type ? type->FindField(name) : nullptr;
  }
  // Only what is saved.
  static const Field* TryGetSerializableField(const Type* type, std::string_view name) {
    const Field* field = TryGetField(type, name);
    return field && !IsDefined(*field, FieldMark::NotSaved) ? field : nullptr;
  }
  // Only what is nobody else's business.
  static const Field* TryGetInternalField(const Type* type, std::string_view name) {
    const Field* field = TryGetField(type, name);
    return field && IsDefined(*field, FieldMark::Private) ? field : nullptr;
  }
};

}  // namespace core
