/*
 * Gives MD5 digests as text; an empty text has none, and TryComputeMd5 takes that empty digest as
 * its sign to fail.
 */
#include "game/rankings/StringExtensions.h"

#include <algorithm>

#include "engine/base/Cipher.h"

namespace game {

std::string StringExtensions::ToMD5(std::string_view str) {
  return str.empty() ? "" : engine::Md5(str);
}

bool StringExtensions::TryComputeMd5(std::string_view input, std::span<char> output) {
  const std::string digest = ToMD5(input);
  if (digest.empty() || output.size() < digest.size()) return false;
  std::ranges::copy(digest, output.begin());
  return true;
}

}  // namespace game
