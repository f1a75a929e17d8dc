#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"
#include "engine/base/Type.h"
#include "engine/base/Value.h"

namespace engine {
void FromJson(const Type& type, std::string_view json, void* value);  // ObjectJson.h
}

namespace framework {

namespace detail {
template <class T>
inline constexpr bool isList = false;
template <class T>
inline constexpr bool isList<std::vector<T>> = true;
template <class T>
inline constexpr bool isDictionary = false;
template <class K, class V>
inline constexpr bool isDictionary<engine::OrderedMap<K, V>> = true;
template <class T>
concept IsWritten = requires(const T& value) {
  engine::TextForm<T>::Write(value);
};
}  // namespace detail

// Loosely typed values, such as the cells of a table and what JSON holds, turned into the type asked for.
// What doesn't turn into it raises an engine::ConversionError.
class ParseApi {
 public:
  // Numbers and dates are read from text and converted; an enumeration is its number, a record its JSON text.
  // A bool also reads "0" and "1". A text must be one: numbers don't turn into it.
  template <class T>
  static T ParseObject(const engine::Value& obj) {
    if constexpr (std::same_as<T, engine::Value>) {
      return obj;
    } else if constexpr (std::same_as<T, std::string>) {
      return ParseText(obj);
    } else if constexpr (std::same_as<T, bool>) {
      return ParseBool(obj);
    } else if constexpr (std::same_as<T, engine::DateTime>) {
      return ParseDate(obj);
    } else if constexpr (std::is_enum_v<T>) {
      return static_cast<T>(obj.To<int32_t>());
    } else if constexpr (IsClass<T>() || IsStructure<T>()) {
      T record{};
      engine::FromJson(engine::TypeOf<T>(), obj.Format(), &record);
      return record;
    } else {
      return obj.To<T>();
    }
  }

  // The default stands for a missing or empty member only, not for one that can't be converted.
  template <class T>
  static T ParseDict(const engine::Value& data, std::string_view key, const T& defaultValue) {
    const engine::Value& member = data[key];
    return member.IsNone() ? defaultValue : ParseObject<T>(member.Format());
  }
  template <class K, class V>
  static engine::OrderedMap<K, V> ParseDict(const engine::Value& data, std::string_view key) {
    return ConvertDict<K, V>(data[key].Members());
  }

  template <class T>
  static std::vector<T> ConvertList(const engine::Value::List& data) {
    std::vector<T> list;
    list.reserve(data.size());
    for (const engine::Value& item : data) list.push_back(ParseObject<T>(item));
    return list;
  }
  // Two names that turn into the same key are an error.
  template <class K, class V>
  static engine::OrderedMap<K, V> ConvertDict(const engine::Value::Map& dict) {
    engine::OrderedMap<K, V> converted;
    for (const auto& [name, member] : dict) {
      V value = ParseObject<V>(member);
      const K key = ParseObject<K>(name);
      if (converted.Contains(key)) throw engine::FormatError("the key \"" + name + "\" is there twice");
      converted[key] = std::move(value);
    }
    return converted;
  }
  template <class T>
  static std::vector<T> ParseList(const engine::Value& data, std::string_view key) {
    std::vector<T> list;
    for (const engine::Value& item : data[key].Items()) list.push_back(ParseObject<T>(item.Format()));
    return list;
  }

  template <class T>
  static consteval bool IsList() {
    return detail::isList<T>;
  }
  template <class T>
  static consteval bool IsDictionary() {
    return detail::isDictionary<T>;
  }
  // Whatever is made of fields or items.
  template <class T>
  static consteval bool IsClass() {
    return engine::detail::KindOf<T>() == engine::Kind::Object && !detail::IsWritten<T>;
  }
  // A small value with a text form of its own, such as a colour.
  template <class T>
  static consteval bool IsStructure() {
    return detail::IsWritten<T>;
  }

  // What stands between the two keys; none when either is missing. Raises std::out_of_range when the last
  // second key, looked for from the back, stands in front of the first one.
  static std::optional<std::string> ExtractString(std::string_view text, std::string_view firstKey,
                                                  std::string_view secondKey, bool containSecondKey,
                                                  bool isSecondKeySearchFromBack = false);

 private:
  static std::string ParseText(const engine::Value& obj);
  static bool ParseBool(const engine::Value& obj);
  static engine::DateTime ParseDate(const engine::Value& obj);
};

}  // namespace framework
