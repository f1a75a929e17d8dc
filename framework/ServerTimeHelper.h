#pragma once

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"

namespace framework {

// The backend's clock.
class ServerTimeHelper : public Singleton<ServerTimeHelper> {
 public:
  // Until then, its time counts from 1970 and means nothing.
  bool IsServerTimeSynced() const { return false; }
  engine::DateTime ServerDateTime() const;
};

}  // namespace framework
