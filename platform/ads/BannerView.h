#pragma once

#include "platform/ads/MobileAds.h"

namespace platform {

// A strip at the lower edge of the screen that brings another advertisement every now and then. Hidden until
// it is shown.
class BannerView {
 public:
  struct Notices {  // all of them may come on another thread
    std::function<void()> loaded;
    std::function<void(const AdError& error)> failed;
    std::function<void(const AdValue& value)> paid;
  };
  // Whoever has a place for it shows it, or takes it away. Called again for each that follows.
  using Presenter = std::function<void(bool isShown)>;

  explicit BannerView(std::string unit, double refreshSeconds = 60);
  ~BannerView();
  BannerView(const BannerView&) = delete;
  BannerView& operator=(const BannerView&) = delete;

  void SetNotices(Notices notices);
  void Load();
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }
  const AdResponse& Response() const { return response_; }

  static void SetPresenter(Presenter presenter);

 private:
  void SetShown(bool isShown);

  struct Loading;
  const std::shared_ptr<Loading> loading_;
  AdResponse response_;
};

}  // namespace platform
