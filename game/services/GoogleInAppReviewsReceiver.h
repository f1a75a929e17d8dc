/*
 * A component that receives the review plugin's messages and passes them on as events. It keeps no
 * state of its own; a method that the plugin is to reach must also stand in Handlers().
 */
#pragma once

#include "engine/scene/Component.h"

namespace game {

// Hears the plugin for reviews, which sends to GlobalContext's ReceiverAnchor.
class GoogleInAppReviewsReceiver : public engine::Component {
 public:
  static engine::FieldList<GoogleInAppReviewsReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&GoogleInAppReviewsReceiver::OnGoogleInAppReviewsComplete,
                            &GoogleInAppReviewsReceiver::OnGoogleInAppReviewsFailed>();
  }

  void OnGoogleInAppReviewsComplete(const std::string& responseText);
  void OnGoogleInAppReviewsFailed(const std::string& responseText);
};

}  // namespace game
