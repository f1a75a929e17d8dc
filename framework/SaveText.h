#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "framework/ParseApi.h"
#include "framework/SerializableContainers.h"

namespace framework {

// An item of a list, or a key or value of a map, as plain JSON holds it.
template <class T>
engine::Value ToPlainValue(const T& item) {
  if constexpr (std::is_enum_v<T>) {
    return static_cast<int32_t>(item);
  } else if constexpr (std::same_as<T, engine::DateTime>) {
    return engine::ToText(item);
  } else if constexpr (std::convertible_to<const T&, engine::Value>) {
    return item;
  } else {
    return engine::ToJson(item);
  }
}

// Records and containers as the one text that a save document keeps of them. Reading gives none when the text
// is something else, and raises when a part of it can't be converted.
template <class T>
struct SaveText {
  static consteval std::string_view Name() {
    if constexpr (requires { T::kName; }) return T::kName;
    return "struct/class";
  }
  static std::string Write(const T& record) { return engine::ToJson(record); }
  static std::optional<T> Read(std::string_view text) {
    T record;
    engine::FromJson(text, record);
    return record;
  }
};

template <class T>
struct SaveText<std::vector<T>> {
  static consteval std::string_view Name() { return "list"; }

  static std::string Write(const std::vector<T>& list) {
    engine::Value::List items;
    for (const T& item : list) items.push_back(ToPlainValue(item));
    return engine::WriteJson(std::move(items));
  }
  static std::optional<std::vector<T>> Read(std::string_view text) {
    const auto read = engine::ReadJson(text);
    const auto* items = read ? read->template As<engine::Value::List>() : nullptr;
    if (!items) return std::nullopt;
    return ParseApi::ConvertList<T>(*items);
  }
};

template <class K, class V>
struct SaveText<engine::OrderedMap<K, V>> {
  static consteval std::string_view Name() { return "dictionary"; }

  static std::string Write(const engine::OrderedMap<K, V>& dictionary) {
    engine::Value::Map members;
    for (const auto& [key, value] : dictionary) members[ToPlainValue(key).Format()] = ToPlainValue(value);
    return engine::WriteJson(std::move(members));
  }
  // Of names that turn into the same key the last one stays.
  static std::optional<engine::OrderedMap<K, V>> Read(std::string_view text) {
    const auto read = engine::ReadJson(text);
    const auto* members = read ? read->template As<engine::Value::Map>() : nullptr;
    if (!members) return std::nullopt;
    engine::OrderedMap<K, V> dictionary;
    for (const auto& [name, value] : *members) {
      dictionary[ParseApi::ParseObject<K>(name)] = ParseApi::ParseObject<V>(value);
    }
    return dictionary;
  }
};

}  // namespace framework
