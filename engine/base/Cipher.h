#pragma once

#include <string>
#include <string_view>

#include "engine/base/Result.h"

namespace engine {

// AES with a key of 32 bytes, block by block without a chain, filled up by PKCS7: the form of stored files.
Result<std::string> Encipher(std::string_view plain, std::string_view key);
Result<std::string> Decipher(std::string_view enciphered, std::string_view key);

// As lower-case hexadecimal digits; empty when the system's library refuses the method.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);

std::string ToBase64(std::string_view bytes);
// White space is skipped.
Result<std::string> FromBase64(std::string_view text);

// 32 lower-case hexadecimal digits, never the same again; in a run with a fixed seed the same ones each time.
std::string NewGuid();

}  // namespace engine
