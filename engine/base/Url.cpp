/*
 * Writes texts in percent encoding and form fields as the body of a post, and reads both back. The
 * form functions build on the percent functions and add their own rule for blanks, which makes the
 * order of the replacements matter. Decoding raises no error for malformed escapes but keeps them
 * as they stand.
 */
#include "engine/base/Url.h"

#include <charconv>

#include "engine/base/Text.h"

namespace engine {
namespace {

bool IsPlain(char letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') ||
         (letter >= '0' && letter <= '9') || std::string_view("-_.~").find(letter) != std::string_view::npos;
}

}  // namespace

std::string PercentEncode(std::string_view text) {
  std::string encoded;
  encoded.reserve(text.size());
  for (const char letter : text) {
    if (IsPlain(letter)) {
      encoded += letter;
    } else {
      encoded += '%';
      // The cast keeps bytes from 0x80 up positive where char is signed, so 0xC3 becomes "%C3".
      AppendNumber(encoded, static_cast<uint8_t>(letter), "X2");
    }
  }
  return encoded;
}

std::string PercentDecode(std::string_view text) {
  std::string decoded;
  decoded.reserve(text.size());
  for (size_t i = 0; i < text.size(); ++i) {
    uint8_t byte = 0;
    const char* digits = text.data() + i + 1;
    // Both digits must lie within the text and be read as hexadecimal, or the "%" is copied alone:
    // "%41" gives "A", "%4" stays "%4".
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
      decoded += static_cast<char>(byte);
      i += 2;
    } else {
      decoded += text[i];
    }
  }
  return decoded;
}

std::string FormEncode(const OrderedMap<std::string, std::string>& fields) {
  // A plus in the text is "%2B" by now, so each "+" made here stands for a blank.
  const auto encode = [](std::string_view text) { return Replace(PercentEncode(text), "%20", "+"); };
  std::string body;
  for (const auto& [name, value] : fields) {
    if (!body.empty()) body += '&';
    body += encode(name) + '=' + encode(value);
  }
  return body;
}

OrderedMap<std::string, std::string> FormDecode(std::string_view body) {
  // Blanks come first, since decoding "%2B" earlier would turn a real plus into a blank.
  const auto decode = [](std::string_view text) { return PercentDecode(Replace(text, "+", " ")); };
  OrderedMap<std::string, std::string> fields;
  for (const std::string_view field : Split(body, '&', EmptyParts::Drop)) {
    // A field without "=" is all name and has an empty value; the second min keeps substr from
    // starting behind the end. Only the first "=" divides, and a repeated name keeps its last
    // value.
    const size_t nameEnd = std::min(field.find('='), field.size());
    fields[decode(field.substr(0, nameEnd))] = decode(field.substr(std::min(nameEnd + 1, field.size())));
  }
  return fields;
}

}  // namespace engine
