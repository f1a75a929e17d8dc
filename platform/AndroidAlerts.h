#pragma once

#include <functional>
#include <string>

namespace platform {

struct AndroidAlert {
  std::string title;
  std::string message;
  std::string acceptButtonText;
  std::string cancelButtonText;  // empty when there is only one button
};

// The device's own alerts, which lie above everything and stay until they are answered.
class AndroidAlerts {
 public:
  using Answer = std::function<void(bool isAccepted)>;
  // Shows the alert beside those that are still there, and answers once the player has. Only the first answer
  // counts, and it reaches the game in a later frame.
  using Presenter = std::function<void(const AndroidAlert& alert, Answer answer)>;

  // Until there is one, alerts only stand in the log, and answer themselves: the only button is pressed, and
  // of two the second.
  static void SetPresenter(Presenter presenter);

  // As the device's own parts ask. The answer comes as the presenter gives it.
  static void Show(const AndroidAlert& alert, const Answer& answer);
};

}  // namespace platform
