#pragma once

#include <string>

#include "framework/Singleton.h"

namespace framework {

// The account at the backend.
class BvAuthentication : public Singleton<BvAuthentication> {
 public:
  bool IsLogin() const { return !authToken.empty(); }
  const std::string& UserId() const { return bvUserId; }
  const std::string& AuthToken() const { return authToken; }

  std::string bvUserId;
  std::string authToken;
};

}  // namespace framework
