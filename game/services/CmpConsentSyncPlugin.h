#pragma once

#include <functional>

#include "framework/Singleton.h"

namespace game {

// Lets the maker's games on a device know of one another's consent form.
class CmpConsentSyncPlugin : public framework::Singleton<CmpConsentSyncPlugin> {
 public:
  // The callback comes once, after three seconds at the latest.
  void SetConsentSyncIdentifier(std::function<void()> callback);
  void OnSetConsentSyncIdentifierComplete();

 protected:
  void Initialize() override;

 private:
  std::function<void()> finishCallback;
};

}  // namespace game
