#include <array>
#include <charconv>
#include <cmath>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

bool IsPlain(char letter) {
  return letter >= ' ' && letter < 0x7F && letter != '"' && letter != '\\';
}

void AppendEscaped(std::string& text, char16_t unit) {
  constexpr std::string_view kMeanings = "\"\\\b\f\n\r\t";
  constexpr std::string_view kLetters = "\"\\bfnrt";
  const size_t known = unit < 0x80 ? kMeanings.find(static_cast<char>(unit)) : std::string_view::npos;
  text += '\\';
  if (known != std::string_view::npos) {
    text += kLetters[known];
  } else {
    text += 'u';
    AppendNumber(text, static_cast<uint16_t>(unit), "x4");
  }
}

void AppendQuoted(std::string& text, std::string_view value) {
  text += '"';
  for (size_t at = 0; at < value.size();) {
    const size_t start = at;
    while (at < value.size() && IsPlain(value[at])) ++at;
    text.append(value, start, at - start);
    if (at == value.size()) break;
    const size_t special = at;
    NextCodePoint(value, at);
    for (const char16_t unit : ToUtf16(value.substr(special, at - special))) AppendEscaped(text, unit);
  }
  text += '"';
}

}  // namespace

void JsonWriter::Begin(char bracket) {
  if (level_ == kMostJsonLevels) throw OverflowError("JSON: too many levels lie in each other");
  Separate();
  ++level_;
  isFirst_ = true;
  text_ += bracket;
  if (indentation_ > 0) text_ += '\n';
}

void JsonWriter::End(char bracket) {
  --level_;
  isFirst_ = false;
  if (indentation_ > 0) text_.append(1, '\n').append(level_ * indentation_, ' ');
  text_ += bracket;
}

void JsonWriter::Separate() {
  if (std::exchange(isNamed_, false) || level_ == 0) return;
  if (!std::exchange(isFirst_, false)) text_ += indentation_ > 0 ? ",\n" : ",";
  text_.append(level_ * indentation_, ' ');
}

JsonWriter& JsonWriter::Name(std::string_view name) {
  Separate();
  AppendQuoted(text_, name);
  text_ += indentation_ > 0 ? ": " : ":";
  isNamed_ = true;
  return *this;
}

void JsonWriter::Write(std::string_view text) {
  Separate();
  AppendQuoted(text_, text);
}

void JsonWriter::Write(const Value& value) {
  value.Visit([this]<class T>(const T& held) {
    if constexpr (std::same_as<T, std::monostate>) {
      Write(nullptr);
    } else if constexpr (std::same_as<T, Value::Map>) {
      BeginMap();
      for (const auto& [name, member] : held) Name(name).Write(member);
      EndMap();
    } else if constexpr (std::same_as<T, Value::List>) {
      BeginList();
      for (const Value& item : held) Write(item);
      EndList();
    } else if constexpr (std::same_as<T, Value::Record>) {
      Write(ToValue(*held.type, held.object.get()));
    } else if constexpr (std::same_as<T, DateTime>) {
      Write(held.Ticks());
    } else if constexpr (std::same_as<T, char16_t>) {
      Write(std::string_view(ToText(held)));
    } else {
      Write(held);
    }
  });
}

void JsonWriter::WriteRaw(std::string_view json) {
  Separate();
  text_ += json;
}

void JsonWriter::WriteInteger(int64_t value) {
  std::array<char, 24> digits;
  WriteRaw({digits.data(), std::to_chars(digits.begin(), digits.end(), value).ptr});
}
void JsonWriter::WriteInteger(uint64_t value) {
  std::array<char, 24> digits;
  WriteRaw({digits.data(), std::to_chars(digits.begin(), digits.end(), value).ptr});
}

void JsonWriter::WriteReal(float value) {
  if (!std::isfinite(value)) return Write(nullptr);
  Separate();
  AppendExactNumber(text_, value);
}
void JsonWriter::WriteReal(double value) {
  if (!std::isfinite(value)) return Write(nullptr);
  Separate();
  AppendExactNumber(text_, value);
}

std::string WriteJson(const Value& value, int indentation) {
  std::string text;
  JsonWriter(text, indentation).Write(value);
  return text;
}

}  // namespace engine
