#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"

namespace platform {

struct AndroidNotification {
  std::string title;
  std::string message;
  std::string tag;  // tells the game which one was tapped
  engine::DateTime due;
  int repeatSeconds = -1;  // less than 1 for one that comes once
  bool isBadge = false;
};

// What the device shows at its time while the game is in the background, to call the player back.
class AndroidNotifications {
 public:
  // Shows one. `tap` is to be called when the player has chosen it, before the game comes back.
  using Presenter = std::function<void(const AndroidNotification& notification, std::function<void()> tap)>;

  // Until there is one, what would be shown only stands in the Diary.
  static void SetPresenter(Presenter presenter);

  // The rest is for whoever keeps the game in the background. This is to be called now and then.
  static void ShowDue();
  // As if the player had chosen it. False when none with that tag was shown.
  static bool Tap(std::string_view tag);
};

}  // namespace platform
