/*
 * Holds the conversions that ParseObject can't leave to the value itself, for texts, bools and
 * dates, and the search for a text between two keys. A value that doesn't fit raises an error
 * instead of turning into a default.
 */
#include "framework/ParseApi.h"

namespace framework {

std::string ParseApi::ParseText(const engine::Value& obj) {
  if (const auto* text = obj.As<std::string>()) return *text;
  if (obj.IsNone()) return {};
  throw engine::CastError("\"" + obj.Format() + "\" is no text");
}

bool ParseApi::ParseBool(const engine::Value& obj) {
  // A whole number has to fit into 32 bits: 7 is true, 1 << 40 raises.
  if (obj.As<int64_t>()) return obj.To<int32_t>() != 0;
  const auto* text = obj.As<std::string>();
  // Only these exact texts are taken here; others, such as " TRUE ", are left to the value's own
  // conversion.
  if (text && (*text == "0" || *text == "1")) return *text == "1";
  return obj.To<bool>();
}

engine::DateTime ParseApi::ParseDate(const engine::Value& obj) {
  if (const auto* date = obj.As<engine::DateTime>()) return *date;
  if (const auto date = engine::DateTime::Parse(obj.Format())) return *date;
  throw engine::FormatError("\"" + obj.Format() + "\" is no date");
}

std::optional<std::string> ParseApi::ExtractString(std::string_view text, std::string_view firstKey,
                                                   std::string_view secondKey, bool containSecondKey,
                                                   bool isSecondKeySearchFromBack) {
  size_t start = text.find(firstKey);
  if (start == std::string_view::npos) return {};
  start += firstKey.size();
  // From the front, the search begins behind the first key; from the back, it covers the whole
  // text and can therefore end before start.
  size_t end = isSecondKeySearchFromBack ? text.rfind(secondKey) : text.find(secondKey, start);
  if (end == std::string_view::npos) return {};
  if (containSecondKey) end += secondKey.size();
  if (end < start) throw std::out_of_range("the second key stands in front of the first one");
  return std::string(text.substr(start, end - start));
}

}  // namespace framework
