#pragma once

#include "framework/Event.h"
#include "framework/Singleton.h"

namespace framework {

// The player doesn't want to be tracked; posted whenever that is said, also once more.
struct OnOptOutEvent : IEvent {};

class PrivacyHelper : public Singleton<PrivacyHelper> {
 public:
  bool IsOptOut() const;
  void SetOptOut(bool isOptOut);
};

}  // namespace framework
