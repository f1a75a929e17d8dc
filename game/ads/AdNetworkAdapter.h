#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "game/terms/AdType.h"

namespace game {

// Starts the service behind a mediation, and tells it what the player has allowed.
class AdNetworkAdapter : public engine::Object {
 public:
  using AdapterInitializedDelegate = engine::Callback<bool>;

  explicit AdNetworkAdapter(std::string apiKey) : _apiKey(std::move(apiKey)) {}

  virtual void Initialize(const std::vector<AdType>& /*adTypes*/) { _isInitializing = true; }
  bool IsInitializing() const { return _isInitializing; }
  bool IsInitialized() const { return _isInitialized; }
  const std::string& InitError() const { return initError_; }
  // They are told how each start has ended.
  void AddInitializationCallback(AdapterInitializedDelegate callback) { initialized_ += std::move(callback); }
  void RemoveInitializationCallback(const AdapterInitializedDelegate& callback) { initialized_ -= callback; }

  // Whether what he does may decide what he is shown.
  virtual void OptIn() { hasUserConsent_ = true; }
  virtual void OptOut() { hasUserConsent_ = false; }
  virtual void SetDoNotSell(bool /*doNotSellValue*/) {}
  bool HasUserConsent() const { return hasUserConsent_; }

 protected:
  void OnAdNetworkInitialized(bool success) {
    _isInitializing = false;
    _isInitialized = success;
    initialized_(success);
  }

  const std::string _apiKey;
  std::string initError_;

 private:
  bool _isInitializing = false;
  bool _isInitialized = false;
  bool hasUserConsent_ = false;
  engine::CallbackList<bool> initialized_;
};

}  // namespace game
