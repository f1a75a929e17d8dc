#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"
#include "framework/Singleton.h"

namespace framework {

// The backend's clock, which goes on by itself once it was read: nobody gains anything by changing the date
// of the device.
class ServerTimeHelper : public Singleton<ServerTimeHelper> {
 public:
  using Callback = std::function<void()>;

  // Until then, the times below count from 1970 and mean nothing, which is logged.
  bool IsServerTimeSynced() const { return isServerTimeSynced_; }

  int64_t ServerTimestamp() const;  // seconds since 1970
  engine::DateTime ServerDateTime() const;
  engine::DateTime LocalDateTime() const;  // the same moment in the device's zone

  // Asks the backend. The callback comes with the next answer that arrives, also when that can't be read;
  // after a failure it goes on waiting for what somebody asks next.
  void GetServerTime(Callback callback = {});
  // Asks nobody.
  void WaitServerTimeReady(Callback callback);

 private:
  void OnGetServerTimeFinished(bool isSuccess, const std::string& result, const std::string& error);
  void Synchronise(const std::string& result);

  bool isServerTimeSynced_ = false;
  int64_t lastSyncServerTimestamp_ = 0;
  double lastSyncEngineRealtime_ = 0;
  engine::CallbackList<> onServerTimeSyncedCallback_;
};

}  // namespace framework
