#pragma once

#include <string_view>

#include "framework/BvDebug.h"
#include "framework/ParseApi.h"
#include "framework/SerializableContainers.h"

namespace framework {

// Which types the save store refuses to keep, and how it says so. Records, lists of records and the like are
// fine; what is not, stored files never held.
template <class T>
struct SaveRule {
  static bool Allows(bool /*isSet*/) { return true; }
};

namespace detail {

template <class T>
inline constexpr bool isDate = std::same_as<T, engine::DateTime>;
template <class T>
inline constexpr bool isAnything = std::same_as<T, engine::Value>;

// `setter` and `place` are how the messages name the container and the type's place in it.
template <class T>
bool Allows(bool isRefused, bool isSet, std::string_view setter, std::string_view place) {
  if (!isRefused) return true;
  if (isSet) {
    BvDebug::LogErrorFormat("SaveData", "{0} unsupported {1} type!", setter, engine::TypeName<T>());
  } else {
    BvDebug::LogErrorFormat("SaveData", "Unsupported {0} type: {1}", place, engine::TypeName<T>());
  }
  return false;
}

}  // namespace detail

template <class T>
struct SaveRule<std::vector<T>> {
  static bool Allows(bool isSet) {
    constexpr bool isRefused = ParseApi::IsStructure<T>() || detail::isDate<T>;
    return detail::Allows<T>(isRefused || (isSet && detail::isAnything<T>), isSet, "SetList", "T");
  }
};

template <class T>
struct SaveRule<SerializableArray<T>> {
  static bool Allows(bool isSet) {
    return detail::Allows<T>(detail::isDate<T>, isSet, "SetSerializableArray", "T");
  }
};

template <class T>
struct SaveRule<SerializableList<T>> {
  static bool Allows(bool isSet) {
    return detail::Allows<T>(detail::isDate<T>, isSet, "SetSerializableList", "T");
  }
};

template <class K, class V>
struct SaveRule<engine::OrderedMap<K, V>> {
  template <class T>
  static constexpr bool isRefused = ParseApi::IsStructure<T>() || std::is_enum_v<T> || detail::isDate<T>;

  static bool Allows(bool isSet) {
    return detail::Allows<K>(isRefused<K>, isSet, "SetDictionary T1", "T1") &&
           detail::Allows<V>(isRefused<V>, isSet, "SetDictionary T2", "T2");
  }
};

template <class K, class V>
struct SaveRule<SerializableDictionary<K, V>> {
  static bool Allows(bool isSet) {
    return detail::Allows<K>(detail::isDate<K>, isSet, "SetSerializableDictionary T1", "T1") &&
           detail::Allows<V>(detail::isDate<V>, isSet, "SetSerializableDictionary T2", "T2");
  }
};

}  // namespace framework
