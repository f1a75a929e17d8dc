#pragma once

#include <string>
#include <string_view>

namespace framework {

// Texts enciphered with the build's own key, as Base64: the form of save files and of backend addresses.
// What can't be enciphered or deciphered is logged, without its content, and comes back as it was.
class AES {
 public:
  static std::string Encrypt(std::string_view str);
  static std::string Decrypt(std::string_view str);
};

}  // namespace framework
