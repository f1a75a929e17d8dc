#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/MiniJson.h"
#include "engine/base/Errors.h"
#include "engine/base/PerRun.h"

namespace core {

// All of the library's JSON goes through here. Texts may be as careless as engine/base/Json.h allows; what is
// no JSON at all reads as none.
//
//   JsonAuthority::Write(session)                           any described type, or an engine::Value
//   if (auto session = JsonAuthority::TryRead<Session>(json)) ...
//   if (auto reply = JsonAuthority::ReadDictionary(json)) ...
class JsonAuthority {
 public:
  using Value = engine::Value;
  using ObjMaker = std::function<Value::Map()>;
  using ArrMaker = std::function<Value::List()>;
  class Scope;

  // Whether every member and item gets a line of its own.
  static bool PrettyPrint() { return settings->prettyPrint; }

  template <class T>
  static std::string Write(const T& data, bool prettyPrint = PrettyPrint()) {
    if constexpr (std::convertible_to<const T&, std::string_view> || std::is_null_pointer_v<T>) {
      return Write(Value(data), prettyPrint);
    } else {
      return MiniJson::Serialize(engine::TypeOf<T>(), &data, prettyPrint);
    }
  }

  static Value Read(std::string_view json);
  static std::optional<Value::Map> ReadDictionary(std::string_view json) { return TryRead<Value::Map>(json); }
  static std::optional<Value::List> ReadArray(std::string_view json) { return TryRead<Value::List>(json); }
  static bool IsValidJson(std::string_view json) { return json == "null" || !Read(json).IsNone(); }

  // A new record, list or map of a described type. Numbers, texts and bools have to be just that: whole
  // numbers are an int64_t, others a double.
  template <class T>
  static std::optional<T> TryRead(std::string_view json) {
    Value parsed = Read(json);
    if constexpr (std::constructible_from<Value, T> && !std::same_as<T, Value>) {
      T* const same = parsed.As<T>();
      return same ? std::optional(std::move(*same)) : std::nullopt;
    } else {
      T made{};
      const bool isRead = MiniJson::TryRead(engine::TypeOf<T>(), parsed, &made);
      return isRead ? std::optional(std::move(made)) : std::nullopt;
    }
  }

  // Overwrites the fields that the JSON object names. See MiniJson::ReflectFields.
  template <class T>
  static bool TryPopulate(std::string_view json, T& target) {
    const auto data = ReadDictionary(json);
    return data && MiniJson::ReflectFields(engine::TypeOf<T>(), *data, &target);
  }

  template <class T>
  static std::optional<T> ReflectFields(const Value::Map& data) {
    T made{};
    const bool isRead = MiniJson::ReflectFields(engine::TypeOf<T>(), data, &made);
    return isRead ? std::optional(std::move(made)) : std::nullopt;
  }

  // What lies at a path such as "result.items[3].name", converted when it has to be.
  template <class T>
  static std::optional<T> ResolvePath(const Value& objectOrArray, std::string_view path) {
    const Value& found = FindNode(objectOrArray, path);
    if (found.IsNone()) return std::nullopt;
    try {
      T made{};
      MiniJson::ConvertValue(engine::TypeOf<T>(), found, &made);
      return made;
    } catch (const engine::ConversionError&) {
      return std::nullopt;
    }
  }

  // A line of names, then one for each row, which is a JSON object; every cell in quotes. Without names, the
  // first row's keys.
  static std::string WriteCSV(const Value::List& rows, std::vector<std::string> colNames = {});

 private:
  struct Settings {
    bool prettyPrint = false;
    ObjMaker objMaker;
    ArrMaker arrMaker;
  };

  static const Value& FindNode(const Value& root, std::string_view path);

  static inline engine::PerRun<Settings> settings;
};

// Changes how JSON is written, or what the objects and arrays that are read are made of, as long as it lives.
class JsonAuthority::Scope {
 public:
  // No pointer to a function shall pass for a bool.
  explicit Scope(std::same_as<bool> auto prettyPrint) { settings->prettyPrint = prettyPrint; }
  explicit Scope(ObjMaker objMaker, ArrMaker arrMaker = {}) {
    if (objMaker) settings->objMaker = std::move(objMaker);
    if (arrMaker) settings->arrMaker = std::move(arrMaker);
  }
  ~Scope() { *settings = std::move(before_); }
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;

 private:
  Settings before_ = *settings;
};

}  // namespace core
