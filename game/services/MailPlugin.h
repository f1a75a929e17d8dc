#pragma once

#include <string>

namespace game {

// The device's own program for writing mails.
class MailPlugin {
 public:
  // Begins a mail with the lines that the support asks for. False when there is no such program.
  static bool Send(const std::string& subject, const std::string& mailTo);
};

}  // namespace game
