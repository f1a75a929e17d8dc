#pragma once

#include <concepts>
#include <functional>
#include <istream>
#include <iterator>
#include <optional>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

#include "core/MiniJson.h"
#include "core/Tonsole.h"
#include "engine/base/Errors.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"

namespace core {

// Who reads and writes. None leaves texts as they are. There is no ExternalJson, and EngineJson is the same
// reader and writer as MiniJson.
enum class JsonProvider : int32_t { None, MiniJson, ExternalJson, EngineJson, Default };

// A text, or all that is left of a stream.
class JsonSource {
 public:
  template <std::convertible_to<std::string_view> Text>
  JsonSource(const Text& text) : text_(text) {}
  JsonSource(std::istream& stream) : held_(std::istreambuf_iterator<char>(stream), {}), text_(held_) {}
  JsonSource(const JsonSource&) = delete;
  JsonSource& operator=(const JsonSource&) = delete;

  operator std::string_view() const { return text_; }

 private:
  std::string held_;
  std::string_view text_;
};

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

  static JsonProvider Provider() { return settings->provider; }
  // False for one that isn't there.
  static bool TrySetProvider(JsonProvider provider) {
    if (provider == JsonProvider::ExternalJson) return false;
    settings->provider = provider;
    return true;
  }

  // Whether every member and item gets a line of its own.
  static bool PrettyPrint() { return settings->prettyPrint; }
  static void SetPrettyPrint(bool prettyPrint) { settings->prettyPrint = prettyPrint; }

  template <class T>
  static std::string Write(const T& data, bool prettyPrint = PrettyPrint()) {
    if constexpr (std::convertible_to<const T&, std::string_view> || std::is_null_pointer_v<T>) {
      return Write(Value(data), prettyPrint);
    } else {
      if constexpr (std::same_as<T, Value>) {
        if (Provider() == JsonProvider::None && !data.IsNone()) return data.Format();
      }
      return MiniJson::Serialize(engine::TypeOf<T>(), &data, prettyPrint, settings->whiteTypes);
    }
  }
  template <class T>
  static std::ostream& Write(std::ostream& stream, const T& data) {
    return stream << Write(data);
  }

  // With None the text itself, or what holds just that: {"json": text}, [text].
  static Value Read(const JsonSource& json);
  static std::optional<Value::Map> ReadDictionary(const JsonSource& json);
  static std::optional<Value::List> ReadArray(const JsonSource& json);
  static bool IsValidJson(std::string_view json) { return json == "null" || !Parse(json).IsNone(); }

  // A new record, list or map of a described type. Numbers, texts and bools have to be just that: whole
  // numbers are an int64_t, others a double.
  template <class T>
  static std::optional<T> TryRead(const JsonSource& json) {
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
  static bool TryPopulate(const JsonSource& json, T& target) {
    const Value parsed = Read(json);
    const auto* data = parsed.As<Value::Map>();
    return data && MiniJson::ReflectFields(engine::TypeOf<T>(), *data, &target);
  }

  // The same with objects and arrays that are made as the caller likes.
  static Value Deserialize(const JsonSource& json, ObjMaker mapMaker = {}, ArrMaker listMaker = {});
  static std::optional<Value::Map> DeserializeObject(const JsonSource& json, ObjMaker mapMaker = {},
                                                     ArrMaker listMaker = {});
  static std::optional<Value::List> DeserializeArray(const JsonSource& json, ObjMaker mapMaker = {},
                                                     ArrMaker listMaker = {});
  template <class T>
  static std::optional<T> TryDeserialize(const JsonSource& json, ObjMaker mapMaker = {},
                                         ArrMaker listMaker = {});
  template <class T>
  static bool TryDeserializeOverwrite(const JsonSource& json, T& target, ObjMaker mapMaker = {},
                                      ArrMaker listMaker = {});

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
    if constexpr (engine::detail::HasFields<T>) {
      const auto* members = found.As<Value::Map>();
      return members ? ReflectFields<T>(*members) : std::nullopt;
    }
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
    JsonProvider provider = JsonProvider::MiniJson;
    bool prettyPrint = false;
    ObjMaker objMaker;
    ArrMaker arrMaker;
    std::vector<MiniJson::ObjectType> whiteTypes;
  };

  static Value Parse(std::string_view json);

  static const Value& FindNode(const Value& root, std::string_view path);

  static inline engine::PerRun<Settings> settings;
};

// Changes how JSON is written, or what the objects and arrays that are read are made of, as long as it lives.
class JsonAuthority::Scope {
 public:
  Scope(JsonProvider provider, bool prettyPrint, ObjMaker objMaker = {}, ArrMaker arrMaker = {}) {
    settings->prettyPrint = prettyPrint;
    if (!TrySetProvider(provider)) {
      Tonsole::Error<Scope>(engine::Format(
          "Failed to set Provider to {0}; {1} will remain as the active Provider.", provider, Provider()));
    }
    if (objMaker) settings->objMaker = std::move(objMaker);
    if (arrMaker) settings->arrMaker = std::move(arrMaker);
  }
  // What they don't name stays as it is. No pointer to a function shall pass for a bool.
  explicit Scope(std::same_as<bool> auto prettyPrint) : Scope(Provider(), prettyPrint) {}
  explicit Scope(JsonProvider provider) : Scope(provider, PrettyPrint()) {}
  explicit Scope(ObjMaker objMaker, ArrMaker arrMaker = {})
      : Scope(Provider(), PrettyPrint(), std::move(objMaker), std::move(arrMaker)) {}
  // Objects of the scene are written with their fields when they are of one of these classes:
  //   const JsonAuthority::Scope scope({MiniJson::ObjectType::Of<Shelf>()});
  explicit Scope(std::initializer_list<MiniJson::ObjectType> allowEngineTypes) {
    settings->whiteTypes.insert(settings->whiteTypes.end(), allowEngineTypes);
  }
  ~Scope() { *settings = std::move(before_); }
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;

 private:
  Settings before_ = *settings;
};

template <class T>
std::optional<T> JsonAuthority::TryDeserialize(const JsonSource& json, ObjMaker mapMaker,
                                               ArrMaker listMaker) {
  const Scope scope(std::move(mapMaker), std::move(listMaker));
  return TryRead<T>(json);
}

template <class T>
bool JsonAuthority::TryDeserializeOverwrite(const JsonSource& json, T& target, ObjMaker mapMaker,
                                            ArrMaker listMaker) {
  const Scope scope(std::move(mapMaker), std::move(listMaker));
  return TryPopulate(json, target);
}

}  // namespace core
