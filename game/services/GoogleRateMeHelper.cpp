/*
 * Starts a store review and reports its progress to one stored callback. Init must come before
 * Show, since it registers the listener and adds the receiver of the plugin's answers.
 */
#include "game/services/GoogleRateMeHelper.h"

#include "framework/AndroidPlugin.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/services/GoogleInAppReviewsReceiver.h"

namespace game {

using framework::EventCenter;

void GoogleRateMeHelper::Init() {
  EventCenter::RegisterEvent<OnGoogleInAppReviewsEvent, &GoogleRateMeHelper::OnEvent>(this);
  framework::GlobalContext::Instance()->ReceiverAnchor().Add<GoogleInAppReviewsReceiver>();
}

void GoogleRateMeHelper::Show(ShowCallback callback) {
  constexpr framework::AndroidPlugin kPlugin("com.brimvel.corvex.googleInAppReviews.GoogleInAppReviews");
  // Stored before the attempt is posted, so that this callback gets it and not an earlier one.
  showCallback_ = std::move(callback);
  EventCenter::PostEvent(OnGoogleInAppReviewsEvent{.state = GoogleInAppReviewsState::Attempt});
  kPlugin.Tell("showReviews", "GoogleRateMeHelper: Show failed!");
}

void GoogleRateMeHelper::OnEvent(OnGoogleInAppReviewsEvent& event) {
  // Works on a copy, because the callback may call Show and so replace the member while it runs.
  if (const ShowCallback callback = showCallback_) callback(event.state, event.responseText);
}

}  // namespace game
