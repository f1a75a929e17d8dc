#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "framework/Singleton.h"

namespace analytics {

// Reports errors to the backend, each description once for a version of the game.
class BvErrorLoggerHelper : public framework::Singleton<BvErrorLoggerHelper> {
 public:
  static constexpr std::string_view FILE_NAME = "bvError.sav";

  void Log(const std::string& description, const std::string& additionalInfo = {});

 protected:
  void Initialize() override;

 private:
  struct Error {
    std::string description;
    std::string additionalInfo;
    static auto Fields() { return engine::Fields<&Error::description, &Error::additionalInfo>(); }
  };

  void LoadCache();
  void SaveCache() const;
  bool WasSent(const std::string& description) const;
  void SendNext();
  void Forget();
  void OnLogFinished(bool isSuccess, const std::string& result, const std::string& error);

  std::string buildVersion_ = "1.0.0";
  std::vector<Error> cachedErrors_;  // those that the backend has
  std::deque<Error> queuedLogs_;     // the first one is on its way while something is being sent
  bool isSending_ = false;
};

}  // namespace analytics
