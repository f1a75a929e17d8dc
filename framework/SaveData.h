#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "engine/base/Value.h"
#include "framework/NamedValues.h"
#include "framework/SaveText.h"

namespace framework {

inline constexpr std::string_view kSaveDataTag = "SaveData";  // in the log

// One document of saved values, kept as JSON text. Numbers are masked: beside each stands a random offset
// that was added to it, so that nobody finds his money in the file. Texts stand as they are, and so do lists
// and maps, which are texts too.
//
//   _Level: 4218, __Level: 4211        the level is 7
//
// Reads never fail: they give the default, and say in the log what was wrong.
class SaveData : public NamedValues<SaveData> {
 public:
  SaveData() : rawData_(engine::Value::Map()) {}
  // No text makes an empty document, one that holds no JSON object an unreadable one.
  explicit SaveData(const std::optional<std::string>& json);
  static SaveData Unreadable() { return SaveData(std::string("null")); }

  // An unreadable document gives defaults only, and raises std::logic_error when it is written to.
  bool CanDeserialize() const { return Map() != nullptr; }
  std::string Serialize() const;

  bool HasKey(std::string_view key) const;
  std::vector<std::string> Keys() const;
  bool DeleteKey(std::string_view key);
  void DeleteAll();
  // Raises std::invalid_argument at the first key that is here already.
  void Merge(const SaveData& saveData, bool changeUpdatedTime = false);
  // Moves a value into a document of its own; none when it is missing.
  std::optional<SaveData> Extract(std::string_view key);
  // Whether both hold the same values, whatever their offsets and times of change.
  bool CheckEqual(const SaveData& other, bool showDebugInfo = false) const;

  // When a value was last set, in local time; 1970-01-01 when that is not known.
  engine::DateTime LastUpdateTime() const;
  void UpdateTimestamp();
  // Whether sets change that time.
  bool EnableLastUpdateTime = true;

  // Numbers, bools, texts, dates, enumerations, records, and lists and maps of them.
  template <class T>
  T Get(std::string_view key, const T& defaultValue) const;
  template <class T>
  void Set(std::string_view key, const T& value);

 private:
  using Value = engine::Value;

  const Value::Map* Map() const { return rawData_.As<Value::Map>(); }
  Value::Map& Entries();

  template <class T>
  T GetMasked(std::string_view key, T defaultValue) const;
  template <class T>
  void SetMasked(std::string_view key, T value);
  std::optional<std::string> GetText(std::string_view key, std::string_view kind) const;
  void SetText(std::string_view key, std::string text);

  static void WarnOfMissing(std::string_view kind, std::string_view key);
  static void ReportFailure(std::string_view action, std::string_view kind, std::string_view key,
                            std::string_view failure);

  Value rawData_;             // a map, or none
  mutable std::string text_;  // that was made of it; empty since it has changed
};

template <class T>
T SaveData::Get(std::string_view key, const T& defaultValue) const {
  if constexpr (std::is_arithmetic_v<T>) {
    return GetMasked(key, defaultValue);
  } else if constexpr (std::is_enum_v<T>) {
    return static_cast<T>(GetMasked(key, static_cast<int32_t>(defaultValue)));
  } else if constexpr (std::same_as<T, engine::DateTime>) {
    return engine::DateTime(GetMasked(key, defaultValue.Ticks()));
  } else if constexpr (std::same_as<T, std::string>) {
    return GetText(key, "string").value_or(defaultValue);
  } else {
    constexpr std::string_view kind = SaveText<T>::Name();
    const std::optional<std::string> text = GetText(key, kind);
    if (!text) return defaultValue;
    try {
      if (std::optional<T> value = SaveText<T>::Read(*text)) return std::move(*value);
      if (ParseApi::IsDictionary<T>()) WarnOfMissing(kind, key);
    } catch (const std::exception& failure) {
      ReportFailure("Get", kind, key, failure.what());
    }
    return defaultValue;
  }
}

template <class T>
void SaveData::Set(std::string_view key, const T& value) {
  if constexpr (std::is_arithmetic_v<T>) {
    SetMasked(key, value);
  } else if constexpr (std::is_enum_v<T>) {
    SetMasked(key, static_cast<int32_t>(value));
  } else if constexpr (std::same_as<T, engine::DateTime>) {
    SetMasked(key, value.Ticks());
  } else if constexpr (std::same_as<T, std::string>) {
    SetText(key, value);
  } else {
    SetText(key, SaveText<T>::Write(value));
  }
}

}  // namespace framework
