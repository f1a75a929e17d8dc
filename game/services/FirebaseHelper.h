#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace game {

// The outside service for analytics and push messages.
class FirebaseHelper : public framework::Singleton<FirebaseHelper> {
 public:
  void LogEvent(const std::string& /*name*/) {}
  // The callback comes once the token for push messages is known.
  void FetchFirebaseToken(std::function<void(const std::string& token)> /*callback*/) {}
  std::string FirebaseToken() const { return {}; }
};

}  // namespace game
