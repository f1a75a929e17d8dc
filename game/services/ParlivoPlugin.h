#pragma once

#include <functional>
#include <string>

#include "engine/base/OrderedMap.h"

namespace game {

// The chat with the game's support.
class ParlivoPlugin {
 public:
  static bool IsInit() { return false; }
  static void Init(const std::string& /*username*/, const std::string& /*profileId*/) {}
  static void EnableFAQ(bool /*isEnabled*/) {}
  static void SetAdvertisingId(const std::string& /*id*/) {}
  static void SetFirebaseToken(const std::string& /*token*/) {}
  // The game was opened by a message of the support.
  static bool IsTapRemoteNotification() { return false; }
  // Or was a moment ago.
  static bool IsOpen() { return false; }
  using Attributes = engine::OrderedMap<std::string, std::string>;
  static void TagPurchased(const std::string& /*itemName*/, const std::string& /*itemId*/,
                           const std::string& /*itemType*/, const std::string& /*itemPrice*/,
                           const Attributes& /*attributes*/) {}
  static void OpenParlivo(std::function<void()> /*onClose*/ = {}) {}
};

}  // namespace game
