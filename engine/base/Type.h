#pragma once

#include <bit>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Enumeration.h"
#include "engine/base/Object.h"
#include "engine/base/TypeName.h"

// What a type is made of, said once beside the type and read by everything that loads, saves or shows it:
//
//   struct MoneyPack {
//     int ValuePerItem = 1;
//     std::vector<Ref<SceneObject>> Points;
//     static auto Fields() { return engine::Fields<&MoneyPack::ValuePerItem, &MoneyPack::Points>(); }
//   };
//
// A type that adds to its base writes `Base::Fields() + engine::Fields<...>()`. A type that nothing
// describes does not compile where a description is asked for.

namespace engine {

class DateTime;
class Value;

// The codes are part of the JSON rules of the core library.
enum class Kind : uint8_t {
  None = 0,
  Object = 1,
  Bool = 3,
  Char = 4,
  Int8 = 5,
  UInt8 = 6,
  Int16 = 7,
  UInt16 = 8,
  Int32 = 9,
  UInt32 = 10,
  Int64 = 11,
  UInt64 = 12,
  Float = 13,
  Double = 14,
  DateTime = 16,
  Text = 18,
};

// How a value is put together. `Scalar` covers everything that `Kind` names; `Written` is a small value with
// a text form of its own, such as a vector, a colour or a curve.
enum class Form : uint8_t { Scalar, Enumeration, Written, Record, List, Map, Optional, Reference };

enum class FieldMark : uint8_t { None = 0, NotSaved = 1, Private = 2, Hidden = 4 };

struct Type;

struct Field {
  std::string name;
  const Type& (*type)();
  std::ptrdiff_t offset;
  FieldMark mark;

  void* At(void* record) const { return static_cast<char*>(record) + offset; }
  const void* At(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// All that is known of a type before the program runs.
struct TypeFacts {
  const std::type_info* id = nullptr;
  Kind kind = Kind::Object;  // an enumeration has that of its integer
  Form form = Form::Record;
  size_t size = 0;

  std::vector<Field> (*listFields)() = nullptr;  // Record
  void (*beforeWrite)(void* record) = nullptr;   // Record: none when it needs no notice
  void (*afterRead)(void* record) = nullptr;
  const Enumeration& (*enumeration)() = nullptr;  // Enumeration
  const Type& (*element)() = nullptr;             // List, Map, Optional: what it holds

  std::shared_ptr<void> (*make)() = nullptr;             // none when the type can't be made without arguments
  void (*assign)(void* to, const void* from) = nullptr;  // none when it can't be copied

  std::string (*write)(const void* value) = nullptr;           // Written
  bool (*read)(std::string_view text, void* value) = nullptr;  // Written; false leaves the value as it was
  Value (*toJson)(const void* value) = nullptr;                // Written: none when JSON holds its text
  bool (*fromJson)(const Value& from, void* value) = nullptr;  // likewise

  size_t (*count)(const void* list) = nullptr;                  // List, Map; Optional: 0 or 1
  void (*resize)(void* list, size_t count) = nullptr;           // List; Optional: to 0 or 1
  void* (*item)(void* list, size_t index) = nullptr;            // List, Optional
  void* (*entry)(void* map, const std::string& key) = nullptr;  // Map: made when missing
  void (*clear)(void* map) = nullptr;                           // Map
  void (*walk)(const void* map,
               const std::function<void(const std::string& key, const void* value)>& visit) = nullptr;  // Map

  bool (*refer)(void* reference, Object* target) = nullptr;  // Reference: false when the target doesn't fit
  Object* (*target)(const void* reference) = nullptr;        // Reference
};

struct Type : TypeFacts {
  explicit Type(const TypeFacts& facts);

  std::string name;
  std::vector<Field> fields;  // Record: those of the base first

  const Field* FindField(std::string_view fieldName) const;
};

template <class T>
const Type& TypeOf();

// A small value's text form: specialise with `static std::string Write(const T&)` and
// `static bool Read(std::string_view, T&)`.
template <class T>
struct TextForm;

// The same for one that JSON holds as something else, such as a length of time as a number: specialise with
// `static Value Write(const T&)` and `static bool Read(const Value&, T&)`. Without a TextForm, what JSON
// holds is its text too.
template <class T>
struct JsonForm;

template <class T>
struct FieldList {
  std::vector<Field> fields;
};

// For a type that has none of its own.
template <class T>
FieldList<T> NoFields() {
  return {};
}

template <class A, class B>
auto operator+(FieldList<A> first, FieldList<B> second);

namespace detail {

// The name of a member, from what the compiler calls a function that is made for it.
std::string MemberName(std::string_view function);

template <auto Member>
constexpr const char* FunctionFor() {
  return __PRETTY_FUNCTION__;
}

struct FieldFacts {
  const char* function;
  const Type& (*type)();
  std::ptrdiff_t offset;
};
std::vector<Field> ListFields(std::initializer_list<FieldFacts> fields, FieldMark mark);

// Puts the fields of one part of a record behind those of another; an offset is where its part begins.
std::vector<Field> JoinFields(std::vector<Field> first, std::ptrdiff_t firstOffset, std::vector<Field> second,
                              std::ptrdiff_t secondOffset);

template <class>
struct MemberOf;
template <class T, class Value>
struct MemberOf<Value T::*> {
  using Owner = T;
  using Held = Value;
};

template <class Derived, class Base>
std::ptrdiff_t BaseOffset() {
  alignas(Derived) static char place[sizeof(Derived)];
  const void* base = static_cast<Base*>(reinterpret_cast<Derived*>(place));
  return static_cast<const char*>(base) - place;
}

template <class T>
concept ListLike = requires(T& list) {
  list.resize(size_t{1});
  list.front();
  typename T::value_type;
}
&&!std::same_as<T, std::string>;

template <class T>
concept MapLike = requires(T& map, const std::string& key) {
  typename T::mapped_type;
  { map[key] } -> std::same_as<typename T::mapped_type&>;
};

template <class T>
inline constexpr bool isOptional = false;
template <class T>
inline constexpr bool isOptional<std::optional<T>> = true;
template <class T>
inline constexpr bool isReference = false;
template <class T>
inline constexpr bool isReference<Ref<T>> = true;

template <class T>
concept HasFields = requires {
  T::Fields();
};
template <class T>
concept HasTextForm = requires(const T& value) {
  TextForm<T>::Write(value);
};
template <class T>
concept HasJsonForm = requires(const T& value) {
  JsonForm<T>::Write(value);
};

template <class T>
consteval Kind KindOf() {
  if constexpr (std::is_enum_v<T>)
    return KindOf<std::underlying_type_t<T>>();
  else if constexpr (std::same_as<T, bool>)
    return Kind::Bool;
  else if constexpr (std::same_as<T, char16_t>)
    return Kind::Char;
  else if constexpr (std::same_as<T, float>)
    return Kind::Float;
  else if constexpr (std::same_as<T, double>)
    return Kind::Double;
  else if constexpr (std::same_as<T, std::string>)
    return Kind::Text;
  else if constexpr (std::same_as<T, DateTime>)
    return Kind::DateTime;
  else if constexpr (std::is_integral_v<T>) {
    constexpr int step = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
    return static_cast<Kind>(static_cast<int>(Kind::Int8) + step + (std::is_signed_v<T> ? 0 : 1));
  } else
    return Kind::Object;
}

// ---- each form of value says how its parts are reached

template <class T>
consteval void DescribeWritten(TypeFacts& type) {
  type.form = Form::Written;
  if constexpr (HasTextForm<T>) {
    type.write = [](const void* value) { return TextForm<T>::Write(*static_cast<const T*>(value)); };
    type.read = [](std::string_view text, void* value) {
      return TextForm<T>::Read(text, *static_cast<T*>(value));
    };
  } else {
    type.write = [](const void* value) { return JsonForm<T>::Write(*static_cast<const T*>(value)).Format(); };
    type.read = [](std::string_view text, void* value) {
      return JsonForm<T>::Read(text, *static_cast<T*>(value));
    };
  }
  if constexpr (HasJsonForm<T>) {
    type.toJson = [](const void* value) { return JsonForm<T>::Write(*static_cast<const T*>(value)); };
    type.fromJson = [](const Value& from, void* value) {
      return JsonForm<T>::Read(from, *static_cast<T*>(value));
    };
  }
}

template <class T>
consteval void DescribeReference(TypeFacts& type) {
  type.form = Form::Reference;
  type.refer = [](void* reference, Object* target) {
    const T fitting = T::Cast(target);
    if (fitting) *static_cast<T*>(reference) = fitting;
    return static_cast<bool>(fitting);
  };
  type.target = [](const void* reference) { return Object::Find(static_cast<const T*>(reference)->GetId()); };
}

template <class T>
consteval void DescribeOptional(TypeFacts& type) {
  type.form = Form::Optional;
  type.element = &TypeOf<typename T::value_type>;
  type.count = [](const void* value) -> size_t { return static_cast<const T*>(value)->has_value(); };
  type.resize = [](void* value, size_t count) {
    if (count == 0)
      static_cast<T*>(value)->reset();
    else if (!*static_cast<T*>(value))
      static_cast<T*>(value)->emplace();
  };
  type.item = [](void* value, size_t) -> void* { return &**static_cast<T*>(value); };
}

template <class T>
consteval void DescribeMap(TypeFacts& type) {
  type.form = Form::Map;
  type.element = &TypeOf<typename T::mapped_type>;
  type.count = [](const void* map) { return static_cast<const T*>(map)->size(); };
  type.entry = [](void* map, const std::string& key) -> void* { return &(*static_cast<T*>(map))[key]; };
  type.clear = [](void* map) { *static_cast<T*>(map) = T(); };
  type.walk = [](const void* map, const auto& visit) {
    for (const auto& [key, value] : *static_cast<const T*>(map)) visit(key, &value);
  };
}

template <class T>
consteval void DescribeList(TypeFacts& type) {
  static_assert(!std::same_as<T, std::vector<bool>>,
                "the items of this list can't be pointed at: use std::deque<bool>");
  type.form = Form::List;
  type.element = &TypeOf<typename T::value_type>;
  type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
  type.resize = [](void* list, size_t count) { static_cast<T*>(list)->resize(count); };
  type.item = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
}

template <class T>
consteval void DescribeRecord(TypeFacts& type) {
  static_assert(HasFields<T>, "describe this type: give it a static Fields(), see Type.h");
  type.form = Form::Record;
  type.listFields = [] { return (NoFields<T>() + T::Fields()).fields; };
  if constexpr (requires(T & record) { record.OnBeforeWrite(); }) {
    type.beforeWrite = [](void* record) { static_cast<T*>(record)->OnBeforeWrite(); };
  }
  if constexpr (requires(T & record) { record.OnAfterRead(); }) {
    type.afterRead = [](void* record) { static_cast<T*>(record)->OnAfterRead(); };
  }
}

template <class T>
consteval TypeFacts Describe() {
  TypeFacts type{.id = &typeid(T), .kind = KindOf<T>(), .size = sizeof(T)};
  // A component is made by its scene object.
  if constexpr (std::is_default_constructible_v<T> && !std::derived_from<T, Object>) {
    type.make = [] { return std::static_pointer_cast<void>(std::make_shared<T>()); };
  }
  if constexpr (std::is_copy_assignable_v<T>) {
    type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  }
  if constexpr (std::is_enum_v<T>) {
    type.form = Form::Enumeration;
    type.enumeration = &EnumerationOf<T>;
  } else if constexpr (KindOf<T>() != Kind::Object)
    type.form = Form::Scalar;
  else if constexpr (HasTextForm<T> || HasJsonForm<T>)
    DescribeWritten<T>(type);
  else if constexpr (isReference<T>)
    DescribeReference<T>(type);
  else if constexpr (isOptional<T>)
    DescribeOptional<T>(type);
  else if constexpr (MapLike<T> && !HasFields<T>)
    DescribeMap<T>(type);
  else if constexpr (ListLike<T> && !HasFields<T>)
    DescribeList<T>(type);
  else
    DescribeRecord<T>(type);
  return type;
}

}  // namespace detail

template <class T>
const Type& TypeOf() {
  static constexpr TypeFacts facts = detail::Describe<T>();
  static const Type type(facts);
  return type;
}

namespace detail {

template <auto Member>
FieldFacts FactsOf() {
  return {FunctionFor<Member>(), &TypeOf<typename MemberOf<decltype(Member)>::Held>,
          std::bit_cast<std::ptrdiff_t>(Member)};
}

}  // namespace detail

template <FieldMark Mark, auto First, auto... Others>
auto MarkedFields() {
  using T = typename detail::MemberOf<decltype(First)>::Owner;
  return FieldList<T>{detail::ListFields({detail::FactsOf<First>(), detail::FactsOf<Others>()...}, Mark)};
}

template <auto... Members>
auto Fields() {
  return MarkedFields<FieldMark::None, Members...>();
}

template <class A, class B>
auto operator+(FieldList<A> first, FieldList<B> second) {
  using T = std::conditional_t<std::derived_from<A, B>, A, B>;
  static_assert(std::derived_from<T, A> && std::derived_from<T, B>,
                "fields of types that have no common owner");
  return FieldList<T>{detail::JoinFields(std::move(first.fields), detail::BaseOffset<T, A>(),
                                         std::move(second.fields), detail::BaseOffset<T, B>())};
}

}  // namespace engine
