#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/ads/AdResponse.h"

namespace platform {

enum class AdFormat { Banner, Interstitial, Rewarded, AppOpen };

// An advertisement that has been loaded, to be shown once.
class FullScreenAd {
 public:
  // All of them may come on another thread. One closed or one failed ends it; what was earned comes before
  // that, or a moment later.
  struct Notices {
    std::function<void()> opened;
    std::function<void()> earned;  // the reward
    std::function<void()> closed;
    std::function<void(const AdError& error)> failed;
    std::function<void(const AdValue& value)> paid;
  };

  FullScreenAd(AdFormat format, std::string unit);

  AdFormat Format() const { return format_; }
  const AdResponse& Response() const { return response_; }
  // Not after an hour any more: nobody pays for it then.
  bool CanBeShown() const;
  void Show(const Notices& notices);

 private:
  const AdFormat format_;
  AdResponse response_;
  double loadTime_;
  bool isShown_ = false;
};
using FullScreenAdHandle = std::shared_ptr<FullScreenAd>;

}  // namespace platform
