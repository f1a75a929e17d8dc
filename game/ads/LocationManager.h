#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/stage/MonoInstance.h"

namespace game {

// The countries sorted into three tiers, by what advertisements earn there. A country that no list names is
// in the last one.
class TieredCountries {
 public:
  static constexpr int kTier1 = 1, kTier3 = 3;

  // From the remote configuration.
  void UpdateConfig();
  int GetTier(const std::string& countryCode) const;

 private:
  std::vector<std::vector<std::string>> tiers_;  // in lower case
};

// Where the player is, as far as advertisements care. It outlives all scenes.
class LocationManager : public MonoSingletonPersistent<LocationManager> {
 public:
  static engine::FieldList<LocationManager> Fields() { return {}; }

  // By what the device says, and as soon as it is known by what the backend says.
  void Initialize();
  // At once when the backend has said it.
  void RequestLocation(engine::Callback<> callback);
  const std::string& CurrentRegion() const { return region_; }  // in lower case once the backend has said it
  int CurrentTier() const { return tier_; }

 private:
  void OnCountryCode(const std::string& countryCode);

  TieredCountries countries_;
  std::string region_ = "us";
  int tier_ = TieredCountries::kTier1;
  bool isFetching_ = false;
  bool didFetch_ = false;
  engine::CallbackList<> fetchCallback_;
};

}  // namespace game
