#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Callback.h"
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
  // counts.
  void GetRedeemCredit(RedeemCallback callback, std::function<void()> finishCallback,
                       const std::optional<std::string>& customUdid = std::nullopt);

 private:
  using Receivers = engine::CallbackList<const std::string&, int, const std::string&>;

  void OnRedeemCreditFinished(const std::string& udid, bool isSuccess, const std::string& result,
                              const std::string& error);
  static void HandOut(const engine::Value& credit, const std::string& udid, const Receivers& receivers);

  Receivers onRedeemCreditCallback_;
  std::function<void()> onFinishCallback_;
};

}  // namespace framework
