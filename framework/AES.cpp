#include "framework/AES.h"

#include "engine/base/Cipher.h"
#include "framework/BvDebug.h"
#include "framework/Deployment.h"

namespace framework {
namespace {

constexpr std::string_view kEncryptionTag = "Encryption";

// Whole saves and stored logs come this way, which have no place in a log.
std::string ReportFailure(std::string_view action, std::string_view str, const std::string& reason) {
  BvDebug::LogErrorFormat(kEncryptionTag, "{0} str: {1}... ({2} bytes), Exception: {3}", action,
                          str.substr(0, 8), str.size(), reason);
  return std::string(str);
}

}  // namespace

std::string AES::Encrypt(std::string_view str) {
  if (str.empty()) return {};
  const auto enciphered = engine::Encipher(str, Deployment::CipherKey);
  if (!enciphered) return ReportFailure("Encrypt", str, enciphered.Reason());
  return engine::ToBase64(*enciphered);
}

std::string AES::Decrypt(std::string_view str) {
  if (str.empty()) {
    BvDebug::LogError(kEncryptionTag, "Decrypt Error: str is NullOrEmpty");
    return {};
  }
  const auto bytes = engine::FromBase64(str);
  if (!bytes) return ReportFailure("Decrypt", str, bytes.Reason());
  const auto plain = engine::Decipher(*bytes, Deployment::CipherKey);
  if (!plain) return ReportFailure("Decrypt", str, plain.Reason());
  return *plain;
}

}  // namespace framework
