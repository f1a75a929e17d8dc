#pragma once

#include <string>

#include "framework/Singleton.h"

namespace framework {

// In which country the device is, as the backend tells by its address.
class GeoHelper : public Singleton<GeoHelper> {
 public:
  // Empty until it is known.
  const std::string& CountryCode() const { return countryCode_; }
  void SetCountryCode(std::string countryCode) { countryCode_ = std::move(countryCode); }

 private:
  std::string countryCode_;
};

}  // namespace framework
