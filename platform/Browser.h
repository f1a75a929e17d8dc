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
  // Begins a mail in the program that the player writes his with. False when there is none.
  static bool Write(const std::string& mailTo, const std::string& subject, const std::string& text);
  // Shows a file of the player's own, such as a picture, in the program that he looks at them with.
  static bool Show(const std::string& file);

  // Until there is one, nobody is there to see anything, and all of it only stands in the Diary. It must not
  // hand the address to a shell, and says whether something was opened.
  static void SetOpener(std::function<bool(const std::string& address)> opener);
  static bool HasOpener();
};

}  // namespace platform
