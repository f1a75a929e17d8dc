/*
 * Gives a store of values one named getter and setter for each kind of value, all of which end in
 * the store's own Get and Set. A store derives from this template with itself as the argument, and
 * the two private functions at the end cast down to it, so no virtual call is needed. The named
 * functions mainly fix the type: it is taken from the default or the value, and the store chooses
 * by it how to read or write. Nothing is kept here.
 */
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "framework/SaveText.h"

namespace framework {

// The names by which callers ask a store of values for each kind of value. The store itself has just `Get`
// and `Set` for all of them.
template <class Store>
class NamedValues {
 public:
  // The parameter's type decides what the store is asked for, not the type that the caller writes.
  // GetLong(key, 5) turns the 5 into an int64_t first, so the store reads an int64_t.
  bool GetBool(std::string_view key, bool defaultValue) const { return ReadValue(key, defaultValue); }
  int32_t GetInt(std::string_view key, int32_t defaultValue) const { return ReadValue(key, defaultValue); }
  int64_t GetLong(std::string_view key, int64_t defaultValue) const { return ReadValue(key, defaultValue); }
  float GetFloat(std::string_view key, float defaultValue) const { return ReadValue(key, defaultValue); }
  double GetDouble(std::string_view key, double defaultValue) const { return ReadValue(key, defaultValue); }
  // A literal given as the default becomes a std::string here; passed straight to ReadValue it
  // would ask the store for an array of characters.
  std::string GetString(std::string_view key, const std::string& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  engine::DateTime GetDateTime(std::string_view key, engine::DateTime defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  // The constraint turns away other types at compile time, so a plain number can't be read by this
  // name.
  template <class T>
  requires std::is_enum_v<T> T GetEnum(std::string_view key, T defaultValue)
  const { return ReadValue(key, defaultValue); }
  // Has no constraint of its own: a type works when the store's Get takes it.
  template <class T>
  T GetClass(std::string_view key, const T& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  // T comes from the default. A bare {} doesn't tell it, so the caller then has to name it, as in
  // GetList<int>(key, {}).
  template <class T>
  std::vector<T> GetList(std::string_view key, const std::vector<T>& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  // Arrays are kept as lists are.
  template <class T>
  std::vector<T> GetArray(std::string_view key, const std::vector<T>& defaultValue) const {
    // The same call as in GetList, so a value stored by SetList can be read by this name as well.
    return ReadValue(key, defaultValue);
  }
  // The wrapper reaches the store as a type of its own, not as the vector that GetArray asks for.
  template <class T>
  SerializableArray<T> GetSerializableArray(std::string_view key,
                                            const SerializableArray<T>& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  template <class T>
  SerializableList<T> GetSerializableList(std::string_view key,
                                          const SerializableList<T>& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  // Both K and V come from the default, or have to be named when it is a bare {}.
  template <class K, class V>
  engine::OrderedMap<K, V> GetDictionary(std::string_view key,
                                         const engine::OrderedMap<K, V>& defaultValue) const {
    return ReadValue(key, defaultValue);
  }
  template <class K, class V>
  SerializableDictionary<K, V> GetSerializableDictionary(
      std::string_view key, const SerializableDictionary<K, V>& defaultValue) const {
    return ReadValue(key, defaultValue);
  }

  void SetBool(std::string_view key, bool value) { WriteValue(key, value); }
  // The value takes the parameter's type before it is written: 4294967297 given here arrives as 1,
  // so larger numbers belong in SetLong.
  void SetInt(std::string_view key, int32_t value) { WriteValue(key, value); }
  void SetLong(std::string_view key, int64_t value) { WriteValue(key, value); }
  void SetFloat(std::string_view key, float value) { WriteValue(key, value); }
  void SetDouble(std::string_view key, double value) { WriteValue(key, value); }
  void SetString(std::string_view key, const std::string& value) { WriteValue(key, value); }
  void SetDateTime(std::string_view key, engine::DateTime value) { WriteValue(key, value); }
  // The value reaches the store still as its enumeration, not as a number; the store's Set decides
  // on its form.
  template <class T>
  requires std::is_enum_v<T>
  void SetEnum(std::string_view key, T value) { WriteValue(key, value); }
  template <class T>
  void SetClass(std::string_view key, const T& value) {
    WriteValue(key, value);
  }
  template <class T>
  void SetList(std::string_view key, const std::vector<T>& value) {
    WriteValue(key, value);
  }
  // Writes exactly what SetList writes, a std::vector<T>.
  template <class T>
  void SetArray(std::string_view key, const std::vector<T>& value) {
    WriteValue(key, value);
  }
  template <class T>
  void SetSerializableArray(std::string_view key, const SerializableArray<T>& value) {
    WriteValue(key, value);
  }
  template <class T>
  void SetSerializableList(std::string_view key, const SerializableList<T>& value) {
    WriteValue(key, value);
  }
  template <class K, class V>
  void SetDictionary(std::string_view key, const engine::OrderedMap<K, V>& value) {
    WriteValue(key, value);
  }
  template <class K, class V>
  void SetSerializableDictionary(std::string_view key, const SerializableDictionary<K, V>& value) {
    WriteValue(key, value);
  }

 private:
  // The cast holds only when the object really is a Store, as in "class Settings : public
  // NamedValues<Settings>". It keeps const, so the store's Get must be const, and it must be
  // reachable from this class. The body is compiled for the types in use only, so a store needn't
  // handle the others.
  template <class T>
  T ReadValue(std::string_view key, const T& defaultValue) const {
    return static_cast<const Store&>(*this).Get(key, defaultValue);
  }
  // Not const, unlike ReadValue: through a const reference a store can be read but not changed.
  // What Set returns, if anything, is dropped.
  template <class T>
  void WriteValue(std::string_view key, const T& value) {
    static_cast<Store&>(*this).Set(key, value);
  }
};

}  // namespace framework
