/*
 * Writes JSON piece by piece straight into a string, without building a tree first. Begin and End
 * keep the nesting depth, and names, brackets and values go through Separate, which decides on
 * commas and line breaks from two flags: whether the open container is still empty, and whether a
 * name was just written. A Value is walked recursively through the same calls.
 */
#include <array>
#include <charconv>
#include <cmath>

#include "engine/base/Errors.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

// What follows the backslash for each byte: 0 when there is none, since it stands for itself.
constexpr auto kEscapes = [] {
  std::array<char, 256> escapes;
  escapes.fill('u');
  for (char plain = ' '; plain < 0x7F; ++plain) escapes[plain] = 0;
  // The loop above has just marked the quote and the backslash as plain, so these lines have to
  // follow it.
  escapes['"'] = '"';
  escapes['\\'] = '\\';
  escapes['\b'] = 'b';
  escapes['\f'] = 'f';
  escapes['\n'] = 'n';
  escapes['\r'] = 'r';
  escapes['\t'] = 't';
  return escapes;
}();

char EscapeOf(char letter) {
  return kEscapes[static_cast<unsigned char>(letter)];
}

void AppendQuoted(std::string& text, std::string_view value) {
  text += '"';
  for (size_t at = 0; at < value.size();) {
    const size_t start = at;
    while (at < value.size() && EscapeOf(value[at]) == 0) ++at;
    text.append(value.data() + start, at - start);
    if (at == value.size()) break;
    if (const char escape = EscapeOf(value[at]); escape != 'u') {
      text += '\\';
      text += escape;
      ++at;
      continue;
    }
    const size_t special = at;
    NextCodePoint(value, at);
    for (const char16_t unit : ToUtf16(value.substr(special, at - special))) {
      text += "\\u";
      AppendNumber(text, static_cast<uint16_t>(unit), "x4");
    }
  }
  text += '"';
}

}  // namespace

void JsonWriter::Begin(char bracket) {
  // Checked before anything is written, so a refused container leaves the text as it was.
  if (level_ == kMostJsonLevels) throw OverflowError("JSON: too many levels lie in each other");
  // The comma and the indentation belong to the container outside, so they are written before the
  // level and isFirst_ change.
  Separate();
  ++level_;
  isFirst_ = true;
  text_ += bracket;
}

void JsonWriter::End(char bracket) {
  --level_;
  // The closed container is itself an item of the outer one, so what follows it there needs a
  // comma.
  const bool isEmpty = std::exchange(isFirst_, false);
  if (indentation_ > 0) {
    if (isEmpty) text_ += '\n';  // an empty line stands between its brackets
    BreakLine();
  }
  text_ += bracket;
}

void JsonWriter::BreakLine() {
  text_ += '\n';
  text_.append(level_ * indentation_, ' ');
}

void JsonWriter::Separate() {
  // In {"a":1,"b":2} the 1 follows its name and gets nothing in front, while "b" gets the comma
  // because "a" has cleared isFirst_.
  if (std::exchange(isNamed_, false) || level_ == 0) return;
  if (!std::exchange(isFirst_, false)) text_ += ',';
  if (indentation_ > 0) BreakLine();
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

// The text goes in unescaped and unchecked, so it has to be one complete JSON value.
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

// Floats keep an overload of their own: 0.1f gives 0.1, but widened to a double it would give
// 0.10000000149011612.
void JsonWriter::WriteReal(float value) {
  if (!std::isfinite(value)) return Write(nullptr);
  Separate();
  AppendExactNumber(text_, value);
}
void JsonWriter::WriteReal(double value) {
  // JSON has no word for NaN or the infinities, so they become null.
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
