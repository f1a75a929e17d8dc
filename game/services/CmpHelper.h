#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace game {

enum class ConsentRequestStep { UnFinished = 0, Requesting = 1, Loaded = 2, Shown = 3, Finished = 4 };

// Asks the player, where his country wants it, what may be done with his data.
class CmpHelper : public framework::Singleton<CmpHelper> {
 public:
  void Init(std::function<void(bool didConsent)> callback) { callback(false); }
  ConsentRequestStep RequestStep() const { return ConsentRequestStep::UnFinished; }
  bool IsConsentFormLoaded() const { return false; }
  bool IsConsentRequestSuccess() const { return true; }
  bool HasUserConsentedToPurpose1() const { return false; }
  static std::string CmpChoice() { return "Unknown"; }
  static std::string GetConsentSyncState() { return "NO_INFO"; }
};

}  // namespace game
