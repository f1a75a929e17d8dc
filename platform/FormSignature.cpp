/*
 * Sorts views of the form's fields by name, joins their values and the private key without
 * separators, and digests the result. So {"b": "2", "A": "1"} with the key "k" gives the digest of
 * "12k".
 */
#include "platform/FormSignature.h"

#include "engine/base/Cipher.h"

namespace platform {
namespace {

// "appName" stands before "Name", and "name" before "Name".
bool IsBefore(std::string_view first, std::string_view second) {
  const auto fold = [](char letter) { return letter >= 'A' && letter <= 'Z' ? letter | 0x20 : letter; };
  const auto order =
      std::lexicographical_compare_three_way(first.begin(), first.end(), second.begin(), second.end(),
                                             [&](char a, char b) { return fold(a) <=> fold(b); });
  // Names that differ only in case still need a fixed order. Lower-case letters have the higher
  // codes, so the greater name goes first.
  return order != 0 ? order < 0 : first > second;
}

}  // namespace

std::string SignForm(const engine::Http::Fields& form, std::string_view privateKey) {
  std::vector<std::pair<std::string_view, std::string_view>> sorted(form.begin(), form.end());
  std::ranges::sort(sorted, &IsBefore, [](const auto& field) { return field.first; });
  std::string text;
  for (const auto& [name, value] : sorted) text += value;
  text += privateKey;
  return engine::Md5(text);
}

}  // namespace platform
