#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// Stores that are open for some days only.
class LiveEventManager : public framework::Singleton<LiveEventManager> {
 public:
  // That of the event's store scene and tables too.
  const std::string& CurrentEventName() const { return currentEventName_; }
  void CheckIfInit() {}
  void LogEnterStore() {}
  void LogExitStore() {}

  // Checks at the start of a store. CheckIfShowPopupEvent follows each, at once when it has nothing to show.
  void CheckIfShowResulPopup();
  void CheckIfShowWelcomePopup();
  void CheckIfShowPreRegPopup();

 private:
  std::string currentEventName_;
};

}  // namespace game
