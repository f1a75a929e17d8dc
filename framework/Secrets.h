#pragma once

#include <string>
#include <string_view>

namespace framework {

// What the log must never hold: passwords, tokens, and what players keep at the backend.
class Secrets {
 public:
  static bool IsSecret(std::string_view field);
  // A reply of the backend with the values of such members left out, also when the reply is cut off or
  // otherwise no proper JSON.
  static std::string Mask(std::string_view reply);

  static constexpr std::string_view kMask = "***";
};

}  // namespace framework
