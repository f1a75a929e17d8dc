#pragma once

#include <functional>
#include <string>

namespace platform {

// Pages and stores outside the game.
class Browser {
 public:
  // Addresses may come from far away, so only those of the web and of stores are opened. False, with a line
  // in the log, for any other.
  static bool Open(const std::string& address);

  // Until there is one, nothing is shown, which suits tests. It must not hand the address to a shell.
  static void SetOpener(std::function<void(const std::string& address)> opener);
};

}  // namespace platform
