#pragma once

#include <functional>
#include <string>

#include "framework/Event.h"
#include "framework/Singleton.h"

namespace game {

enum class GoogleInAppReviewsState { None = 0, Attempt = 1, Completed = 2, Failed = 3 };

struct OnGoogleInAppReviewsEvent : framework::IEventWithData {
  std::string responseText;
  GoogleInAppReviewsState state = GoogleInAppReviewsState::None;
};

// Lets the player review the game without leaving it, where the store has a form for that.
class GoogleRateMeHelper : public framework::Singleton<GoogleRateMeHelper> {
 public:
  using ShowCallback = std::function<void(GoogleInAppReviewsState state, const std::string& responseText)>;

  void Init();
  // Calls back with each thing that happens from now on, the attempt itself first.
  void Show(ShowCallback callback);

 private:
  void OnEvent(OnGoogleInAppReviewsEvent& event);

  ShowCallback showCallback_;
};

}  // namespace game
