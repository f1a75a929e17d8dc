#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Value.h"
#include "framework/Singleton.h"

namespace framework {

// What support gives to a single player: credits that wait at the backend and are handed out once.
class RedeemCreditHelper : public Singleton<RedeemCreditHelper> {
 public:
  // Called for each credit, and with ("", 0, "") for what can't be read.
  using RedeemCallback =
      std::function<void(const std::string& type, int amount, const std::string& metaData)>;

  // `finishCallback` comes behind the last one, and also after a failure. Without an id, the device's own
  // counts. Whoever asks again before the answer is there has an answer of his own: nothing comes twice.
  void GetRedeemCredit(RedeemCallback callback, std::function<void()> finishCallback,
                       const std::optional<std::string>& customUdid = std::nullopt);

 private:
  static void HandOutAll(const std::string& udid, const std::string& result, const RedeemCallback& callback);
  static void HandOut(const engine::Value& credit, const std::string& udid, const RedeemCallback& callback);
};

}  // namespace framework
