/*
 * Enciphers with AES, computes digests, converts to and from Base64 and makes GUIDs, mostly
 * through OpenSSL. Both directions of the cipher go through Run, and both digests through Digest.
 * A refused cipher comes back as a Failure, a refused digest as an empty string. Base64 is read by
 * hand with a table built at compile time.
 */
#include "engine/base/Cipher.h"

#include <openssl/err.h>
#include <openssl/evp.h>

#include <random>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

// What each character of Base64 stands for, -1 where it is none.
constexpr std::array<int8_t, 256> kBase64Values = [] {
  std::array<int8_t, 256> values;
  values.fill(-1);
  int8_t value = 0;
  // The literal ends with a zero character, which the loop meets too and must skip. 'A' gets 0,
  // 'a' 26, '0' 52 and '/' 63.
  for (const char letter : "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/") {
    if (letter) values[static_cast<unsigned char>(letter)] = value++;
  }
  return values;
}();

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* Bytes(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}

std::string ToHexadecimal(std::string_view bytes) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  std::string text;
  text.reserve(bytes.size() * 2);
  for (const char byte : bytes) {
    // Without the cast, a byte from 0x80 up could be negative and index far outside the digits.
    // 0xAF becomes "af".
    text += kDigits[static_cast<unsigned char>(byte) >> 4];
    text += kDigits[static_cast<unsigned char>(byte) & 15];
  }
  return text;
}

// The library takes lengths as int.
constexpr size_t kLongest = INT32_MAX - EVP_MAX_BLOCK_LENGTH;

// The padding adds 1 to 16 bytes, even to full blocks: 16 bytes become 32, and an empty text
// becomes 16. Deciphering takes them off again.
Result<std::string> Run(std::string_view input, std::string_view key, bool isEnciphering) {
  constexpr size_t kKeyLength = 32;
  // The library gets only a pointer to the key and would read past the end of a shorter one.
  if (key.size() != kKeyLength)
    return Failure{"the key has " + std::to_string(key.size()) + " bytes, not 32"};
  if (input.size() > kLongest) return Failure{"the text is too long"};
  static const EVP_CIPHER* const method = EVP_CIPHER_fetch(nullptr, "AES-256-ECB", nullptr);
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                           EVP_CIPHER_CTX_free);
  // Longer than the input because of the padding; cut at the end to what was really written.
  std::string output(input.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  int length = 0;
  int rest = 0;
  // The order matters: Final writes its last block behind what Update wrote. When deciphering, it
  // is also the step that refuses a broken padding or an incomplete block.
  if (!EVP_CipherInit_ex2(context.get(), method, Bytes(key), nullptr, isEnciphering, nullptr) ||
      !EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input),
                        static_cast<int>(input.size())) ||
      !EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &rest)) {
    // Errors stay in the thread's queue until somebody clears them, where later users of the
    // library would come upon them.
    ERR_clear_error();
    return Failure{isEnciphering ? "the cipher is not available"
                                 : "the text was damaged, or enciphered with another key"};
  }
  output.resize(static_cast<size_t>(length + rest));
  return output;
}

// Fetching a method takes longer than a short digest, so each is fetched once.
std::string Digest(std::string_view bytes, const EVP_MD* method) {
  // Saves are sealed on a thread of their own.
  thread_local const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(),
                                                                                EVP_MD_CTX_free);
  std::array<char, EVP_MAX_MD_SIZE> digest;
  unsigned length = 0;
  // The context is reused by every digest on this thread, and Init starts it afresh, so nothing of
  // an earlier text carries over.
  if (!method || !EVP_DigestInit_ex2(context.get(), method, nullptr) ||
      !EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()) ||
      !EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest.data()), &length)) {
    ERR_clear_error();
    return {};
  }
  return ToHexadecimal({digest.data(), length});
}

const EVP_MD* Sha256Method() {
  static const EVP_MD* const method = EVP_MD_fetch(nullptr, "SHA256", nullptr);
  return method;
}

}  // namespace

Result<std::string> Encipher(std::string_view plain, std::string_view key) {
  return Run(plain, key, true);
}

Result<std::string> Decipher(std::string_view enciphered, std::string_view key) {
  return Run(enciphered, key, false);
}

std::string Md5(std::string_view bytes) {
  static const EVP_MD* const method = EVP_MD_fetch(nullptr, "MD5", nullptr);
  return Digest(bytes, method);
}

std::string Sha256(std::string_view bytes) {
  return Digest(bytes, Sha256Method());
}

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // one more for the zero that the library adds
  // Three bytes become four letters, rounded up: 4 bytes need 8 letters and the zero. The call
  // returns 8, so the zero is cut off.
  text.resize(
      static_cast<size_t>(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()))));
  return text;
}

// The library's reader lets damaged texts pass, so this one is ours.
Result<std::string> FromBase64(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t bits = 0;
  size_t letters = 0;
  size_t fill = 0;
  for (const char letter : text) {
    if (letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n') continue;
    // A '=' counts as six zero bits, so that the last group still fills up to four letters.
    const int value = letter == '=' ? 0 : kBase64Values[static_cast<unsigned char>(letter)];
    if (letter == '=') {
      ++fill;
    } else if (value < 0 || fill > 0) {
      return Failure{"not Base64"};
    }
    // Four letters make 24 bits, which are three bytes. Bits of earlier groups move up and out,
    // and the casts below drop what is left of them.
    bits = bits << 6 | static_cast<uint32_t>(value);
    if (++letters % 4 != 0) continue;
    for (const int shift : {16, 8, 0}) bytes += static_cast<char>(bits >> shift);
  }
  // This must come before the erase: whole groups and at most two '=' mean that there are enough
  // bytes to take away.
  if (letters % 4 != 0 || fill > 2) return Failure{"not Base64"};
  // Each '=' stands for one byte that was never there: "Zg==" yields three bytes, and the last two
  // go.
  bytes.erase(bytes.size() - fill);
  return bytes;
}

std::string NewGuid() {
  static PerRun<std::optional<Random>> repeated([] {
    const auto seed = Random::Shared().GivenSeed();
    // The seed is inverted because the same one would only repeat the numbers of the shared
    // generator.
    return seed ? std::optional<Random>(~*seed)
                : std::nullopt;  // its own, so that no draw of the game shifts
  });
  std::array<uint32_t, 4> bits;
  if (repeated->has_value()) {
    for (uint32_t& part : bits) part = static_cast<uint32_t>((*repeated)->Bits());
  } else {
    std::random_device system;
    for (uint32_t& part : bits) part = system();
  }
  // Sixteen bytes give the 32 digits, in the order in which the machine stores them.
  std::string guid = ToHexadecimal({reinterpret_cast<const char*>(bits.data()), sizeof bits});
  // These two digits say "random" to whoever reads GUIDs.
  guid[12] = '4';
  // Two bits choose among four digits: 0 gives '8' and 3 gives 'b'.
  guid[16] = "89ab"[bits[2] & 3];
  return guid;
}

}  // namespace engine
