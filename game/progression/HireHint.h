#pragma once

#include <string>

namespace game {

// A finger that taps on the list of helpers while somebody could be hired, and in the list on him: at once
// for the first one, later only if the player lets him wait. It stays no longer than it takes to see it, and
// comes back less and less often; whoever has followed it and hired nobody doesn't want to.
class HireHint {
 public:
  // To be told of the seconds in which the list could have been opened; whether the finger taps on its
  // button.
  static bool Wait(double seconds);
  static void OnListOpened();
  // In the list, where only somebody whom the button is offered for is pointed at.
  static bool IsAbout(const std::string& workerId);
};

}  // namespace game
