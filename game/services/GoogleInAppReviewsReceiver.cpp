/*
 * Turns the two answers of the review plugin into events. Each handler passes the plugin's text on
 * unread and adds the state it stands for, so listeners need not know which handler was called.
 */
#include "game/services/GoogleInAppReviewsReceiver.h"

#include "framework/EventCenter.h"
#include "game/services/GoogleRateMeHelper.h"

namespace game {
namespace {

void Post(const std::string& responseText, GoogleInAppReviewsState state) {
  framework::EventCenter::PostEvent(OnGoogleInAppReviewsEvent{.responseText = responseText, .state = state});
}

}  // namespace

void GoogleInAppReviewsReceiver::OnGoogleInAppReviewsComplete(const std::string& responseText) {
  Post(responseText, GoogleInAppReviewsState::Completed);
}

void GoogleInAppReviewsReceiver::OnGoogleInAppReviewsFailed(const std::string& responseText) {
  Post(responseText, GoogleInAppReviewsState::Failed);
}

}  // namespace game
