#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Type.h"

namespace engine {

// One value of any kind, such as a JSON text holds them.
//
//   const Value& level = save["player"]["level"];       none when any of them is missing
//   if (const auto* name = save["name"].As<std::string>()) ...
//   level.To<int>()                                     converted; raises when it can't be
//   for (const Value& item : save["items"].Items()) ...
class Value {
 public:
  using List = std::vector<Value>;
  using Map = OrderedMap<std::string, Value>;

  // An object of a described type; copies of the value share it.
  struct Record {
    std::shared_ptr<void> object;
    const Type* type;
    bool operator==(const Record&) const = default;
  };

  // In the .cpp file: each file that copied a value would compile all its kinds again.
  Value();
  Value(const Value& other);
  Value(Value&& other) noexcept;
  Value& operator=(const Value& other);
  Value& operator=(Value&& other) noexcept;
  ~Value();

  Value(std::nullptr_t) : Value() {}
  template <class T>
  requires std::is_arithmetic_v<T> Value(T value) : content_(static_cast<Held<T>>(value)) {}
  Value(DateTime date);
  Value(std::string text);
  Value(std::string_view text) : Value(std::string(text)) {}
  Value(const char* text) : Value(std::string(text)) {}
  Value(List list);
  Value(Map map);
  Value(Record record);

  template <class T>
  static Value Of(std::shared_ptr<T> object) {
    return Record{std::move(object), &TypeOf<T>()};
  }

  Kind GetKind() const;
  bool IsNone() const { return content_.index() == 0; }
  bool IsNumber() const { return GetKind() >= Kind::Int8 && GetKind() <= Kind::Double; }

  // What it holds, when that is exactly a T: a number of that type, a text, List, Map, Record, or the object
  // of a record. Else none.
  template <class T>
  const T* As() const {
    if constexpr (isPlain<T>) {
      return std::get_if<T>(&content_);
    } else {
      const auto* record = std::get_if<Record>(&content_);
      return record && *record->type->id == typeid(T) ? static_cast<const T*>(record->object.get()) : nullptr;
    }
  }
  template <class T>
  T* As() {
    return const_cast<T*>(std::as_const(*this).As<T>());
  }

  // Turned into a number, bool, text, date or enumeration. None counts as zero or as the empty text, true as
  // 1; a real number is rounded to an integer, halves to the even neighbour; a text is read. Raises a
  // CastError, FormatError or OverflowError when it can't be.
  template <class T>
  T To() const {
    if constexpr (std::is_enum_v<T>)
      return static_cast<T>(To<std::underlying_type_t<T>>());
    else
      return Convert<T>();
  }

  // Calls `visitor` with what is held, std::monostate for none.
  template <class Visitor>
  decltype(auto) Visit(Visitor&& visitor) const {
    return std::visit(std::forward<Visitor>(visitor), content_);
  }

  // A member of a map or an item of a list. Missing ones read as none.
  const Value& operator[](std::string_view name) const;
  const Value& operator[](size_t index) const;
  const Value& operator[](size_t index) { return std::as_const(*this)[index]; }
  // Makes the member when it is missing, and a map out of none. Raises a CastError for anything else.
  Value& operator[](std::string_view name);

  // To walk over, and empty when it is no such thing.
  const List& Items() const;
  const Map& Members() const;

  // Its text: that of a text is itself, that of a map or list its JSON. Formats are those of Text.h.
  std::string Format(std::string_view format = {}) const;

  // Numbers are equal when they stand for the same number, whatever their width; maps whatever their order.
  bool operator==(const Value& other) const;

 private:
  // The standard has several integer types of 64 bits.
  template <class T>
  using Held = std::conditional_t<std::is_integral_v<T> && sizeof(T) == 8,
                                  std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>, T>;
  template <class T>
  static constexpr bool isPlain = std::same_as<T, List> || std::same_as<T, Map> || std::same_as<T, Record> ||
                                  (!std::is_enum_v<T> && detail::KindOf<T>() != Kind::Object);

  template <class T>
  T Convert() const;

  std::variant<std::monostate, bool, char16_t, int8_t, uint8_t, int16_t, uint16_t, int32_t, uint32_t, int64_t,
               uint64_t, float, double, DateTime, std::string, List, Map, Record>
      content_;
};

// So that records can hold what is not known beforehand.
template <>
struct JsonForm<Value> {
  static const Value& Write(const Value& value) { return value; }
  static bool Read(const Value& from, Value& value) {
    value = from;
    return true;
  }
};

}  // namespace engine
