#pragma once

#include <functional>
#include <set>
#include <string>

#include "framework/Singleton.h"

namespace analytics {

// Sends the crash texts that Android has kept, each of them once in a run.
class BvCrashLoggerHelper : public framework::Singleton<BvCrashLoggerHelper> {
 public:
  // Hears how it went, also when there was nothing to send.
  std::function<void(bool isSuccess, const std::string& result, const std::string& error)>
      onLogFinishedCallback;

  void OnLog(const std::string& description);

 protected:
  void Initialize() override;

 private:
  std::set<std::string> cachedCrashes_;
};

}  // namespace analytics
