#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Callback.h"
#include "framework/Singleton.h"

namespace framework {

// The country that the device is in, as the backend tells by its network address.
class GeoHelper : public Singleton<GeoHelper> {
 public:
  // Gets an empty text when the backend's answer says nothing, and none when there was no answer.
  using Callback = std::function<void(const std::optional<std::string>& countryCode)>;

  // The last one known in this run, empty until there is one.
  const std::string& CountryCode() const { return countryCode_; }
  void SetCountryCode(std::string countryCode) { countryCode_ = std::move(countryCode); }

  // Answers at once with what an earlier run has found out, unless it shall be asked again.
  void GetCountryCode(Callback callback = {}, bool refetch = false);
  // Whether somebody still waits for the answer.
  bool IsAwaited() const { return !onGetCountryCodeCallback_.IsEmpty(); }

 private:
  void OnCountryCodeReceived(bool isSuccess, const std::string& result, const std::string& error);

  std::string countryCode_;
  engine::CallbackList<const std::optional<std::string>&> onGetCountryCodeCallback_;
};

}  // namespace framework
