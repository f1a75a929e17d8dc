#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Enumeration.h"
#include "engine/base/Number.h"
#include "engine/base/Utf.h"

// Values as text, and texts taken apart and put together.

namespace engine {

namespace detail {
template <class T>
inline constexpr bool isMaybe = false;
template <class T>
inline constexpr bool isMaybe<std::optional<T>> = true;
}  // namespace detail

// How a value reads in a text: a bool as True or False, an enumeration by its member's name, an optional
// value that is missing as nothing. A type gets a text form by a member Format(format), as dates have it, or
// by
//   void AppendText(std::string& text, const Version& version, std::string_view format);
// beside the type.
template <class T>
void AppendText(std::string& text, const T& value, std::string_view format = {}) {
  if constexpr (std::convertible_to<const T&, std::string_view>) {
    text += std::string_view(value);
  } else if constexpr (std::same_as<T, bool>) {
    text += value ? "True" : "False";
  } else if constexpr (std::same_as<T, char>) {
    text += value;
  } else if constexpr (std::same_as<T, char16_t> || std::same_as<T, char32_t>) {
    AppendUtf8(text, value);
  } else if constexpr (std::is_arithmetic_v<T>) {
    AppendNumber(text, value, format);
  } else if constexpr (std::is_enum_v<T>) {
    if (format.empty())
      text += EnumText(value);
    else
      AppendNumber(text, static_cast<std::underlying_type_t<T>>(value), format);
  } else if constexpr (detail::isMaybe<T>) {
    if (value) AppendText(text, *value, format);
  } else {
    static_assert(
        requires { value.Format(format); }, "this type has no text form, see AppendText in Text.h");
    text += format.empty() ? value.Format() : value.Format(format);
  }
}

template <class T>
std::string ToText(const T& value, std::string_view format = {}) {
  std::string text;
  AppendText(text, value, format);
  return text;
}

namespace detail {

struct TextArgument {
  const void* value;
  void (*append)(std::string& text, const void* value, std::string_view format);
};

template <class T>
TextArgument Argument(const T& value) {
  return {&value, [](std::string& text, const void* held, std::string_view format) {
            AppendText(text, *static_cast<const T*>(held), format);
          }};
}

std::string Format(std::string_view pattern, std::span<const TextArgument> arguments);

}  // namespace detail

// Fills in "{0}", "{1}" and so on. "{0,5}" takes five places at least, with the text at their right end,
// "{0,-5}" at their left. What follows a ":" says how the value is written: "{0:F2}", "{0:HH\\:mm}". "{{"
// and "}}" stand for the brackets themselves. Raises a FormatError when the pattern is wrong, or asks for a
// value that isn't there.
template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
  const std::array<detail::TextArgument, sizeof...(Args)> arguments{detail::Argument(args)...};
  return detail::Format(pattern, arguments);
}

enum class EmptyParts : uint8_t { Keep, Drop };

// The parts point into the text, so it has to outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator,
                                    EmptyParts empty = EmptyParts::Keep);
template <std::same_as<std::string> T>
std::vector<std::string_view> Split(T&& text, char separator, EmptyParts = EmptyParts::Keep) = delete;

template <class List>
std::string Join(const List& items, std::string_view separator) {
  std::string text;
  bool isFirst = true;
  for (const auto& item : items) {
    if (!std::exchange(isFirst, false)) text += separator;
    AppendText(text, item);
  }
  return text;
}

// Without white space, of any script, at the ends.
std::string_view TrimStart(std::string_view text);
std::string_view TrimEnd(std::string_view text);
std::string_view Trim(std::string_view text);

// Of the letters from A to Z.
std::string ToLower(std::string text);

// Every occurrence, from the start; an empty `from` changes nothing.
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

}  // namespace engine
