#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Result.h"
#include "engine/base/Value.h"

// The one reader and the one writer of JSON. A number with neither "." nor exponent reads as a 64-bit
// integer, any other as a double; members keep their order; a name given twice keeps its last value. Bytes
// that are no UTF-8 read as U+FFFD.

namespace engine {

// Texts nested deeper are refused, and so are values.
inline constexpr int kMostJsonLevels = 256;

struct JsonFault {
  enum class Reason : uint8_t { None, Malformed, EndOfText, BadEscape, TooDeep };
  Reason reason = Reason::None;
  size_t position = 0;  // in bytes
  std::string_view what;
};

struct JsonReading {
  // Takes what careless programs write. Commas may be missing or doubled, any white space counts, the rest
  // after the first value is not looked at, a number that can't be read is 0, and what is no value reads as
  // none. Only a text that ends early, a "\u" without four digits or too many levels are faults.
  bool isLenient = false;
  // Make the containers that are filled, where they shall not be plain new ones.
  std::function<Value::Map()> makeMap;
  std::function<Value::List()> makeList;
  // Told what was wrong.
  JsonFault* fault = nullptr;
};

// The reason of a failure names line and column.
Result<Value> ReadJson(std::string_view text, const JsonReading& how = {});

// Writes JSON piece by piece behind a text. Everything beyond ASCII is escaped, whole doubles have no ".",
// doubles read back as the same ones, and those that are no number are written as null.
//
//   JsonWriter json(text);
//   json.BeginMap();
//   json.Name("level").Write(7);
//   json.EndMap();
class JsonWriter {
 public:
  // With an indentation, every member and item stands on a line of its own.
  explicit JsonWriter(std::string& text, int indentation = 0) : text_(text), indentation_(indentation) {}

  // Raise an OverflowError beyond kMostJsonLevels.
  void BeginMap() { Begin('{'); }
  void EndMap() { End('}'); }
  void BeginList() { Begin('['); }
  void EndList() { End(']'); }

  // In front of every value in a map.
  JsonWriter& Name(std::string_view name);

  void Write(std::nullptr_t) { WriteRaw("null"); }
  void Write(std::string_view text);
  void Write(const std::string& text) { Write(std::string_view(text)); }
  void Write(const char* text) { Write(std::string_view(text)); }
  template <class T>
  requires std::is_arithmetic_v<T>
  void Write(T value) {
    if constexpr (std::same_as<T, bool>)
      WriteRaw(value ? "true" : "false");
    else if constexpr (std::is_floating_point_v<T>)
      WriteReal(value);
    else
      WriteInteger(static_cast<std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>>(value));
  }
  // Dates as ticks, records as ObjectJson.h has them.
  void Write(const Value& value);
  // A text that is JSON already.
  void WriteRaw(std::string_view json);

 private:
  void Begin(char bracket);
  void End(char bracket);
  void Separate();
  void BreakLine();
  void WriteReal(float value);
  void WriteReal(double value);
  void WriteInteger(int64_t value);
  void WriteInteger(uint64_t value);

  std::string& text_;
  int indentation_;
  int level_ = 0;
  bool isFirst_ = true;   // in its container
  bool isNamed_ = false;  // the next value stands behind its name
};

std::string WriteJson(const Value& value, int indentation = 0);

}  // namespace engine
