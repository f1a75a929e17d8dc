#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace game {

// Hands over what the support has given to this player, and tells him.
class RedeemCreditManager : public framework::Singleton<RedeemCreditManager> {
 public:
  // Asks the backend; `onFinish` comes in any case.
  void CheckRedeem(std::function<void()> onFinish);
  void OnGetRedeemCredit(const std::string& type, int amount, const std::string& metaData);
};

}  // namespace game
