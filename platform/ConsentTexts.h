#pragma once

#include <functional>
#include <string>

namespace platform {

// What the form says that asks the player about his data. Whoever knows his language fills it in.
struct ConsentTexts {
  std::string title = "Your choice";
  std::string message = "May what you do in this game decide which advertisements you see?";
  std::string agree = "Agree";
  std::string refuse = "Refuse";

  static void SetSource(std::function<ConsentTexts()> source);
  static ConsentTexts Current();
};

}  // namespace platform
