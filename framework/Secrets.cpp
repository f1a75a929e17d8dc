/*
 * Replaces the values of secret members in a text that need not be whole JSON. Mask() goes from
 * quote to quote, asks FindSecret() whether a secret name begins there and FindEnd() where its
 * value stops, and copies what lies between.
 */
#include "framework/Secrets.h"

namespace framework {
namespace {

constexpr std::array<std::string_view, 6> kSecretFields{"authToken",  "password", "token",
                                                        "userDataS3", "userData", "userGlobalData"};

constexpr std::string_view kBlanks = " \t\r\n";

// Where the value of a secret member begins whose name begins there; none when there is no such name.
std::optional<size_t> FindSecret(std::string_view text, size_t name) {
  // Without a closing quote the name runs to the end of the text. The search for the colon then
  // starts behind the end and finds nothing.
  const size_t nameEnd = std::min(text.find('"', name), text.size());
  if (!Secrets::IsSecret(text.substr(name, nameEnd - name))) return std::nullopt;
  const size_t colon = text.find_first_not_of(kBlanks, nameEnd + 1);
  if (colon == std::string_view::npos || text[colon] != ':') return std::nullopt;
  return std::min(text.find_first_not_of(kBlanks, colon + 1), text.size());
}

// Where the JSON value ends that begins there.
size_t FindEnd(std::string_view text, size_t at) {
  if (at == text.size() || text[at] != '"') return std::min(text.find_first_of(",}]\n", at), text.size());
  for (++at; at < text.size() && text[at] != '"'; ++at) {
    // Skips the escaped character, so that \" doesn't end the text. A backslash at the very end
    // moves `at` past the size, hence the min below.
    if (text[at] == '\\') ++at;
  }
  return std::min(at + 1, text.size());
}

}  // namespace

bool Secrets::IsSecret(std::string_view field) {
  return std::ranges::find(kSecretFields, field) != kSecretFields.end();
}

std::string Secrets::Mask(std::string_view reply) {
  std::string masked;
  size_t copied = 0;
  for (size_t quote = reply.find('"'); quote != std::string_view::npos; quote = reply.find('"', quote)) {
    ++quote;
    const auto value = FindSecret(reply, quote);
    if (!value) continue;
    masked.append(reply, copied, *value - copied);
    masked += kMask;
    // In {"token":"a","x":1} the value begins at 9 and ends at 12, so copying goes on with the
    // comma.
    quote = copied = FindEnd(reply, *value);
  }
  masked.append(reply, copied);
  return masked;
}

}  // namespace framework
