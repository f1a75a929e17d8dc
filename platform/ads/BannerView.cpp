/*
 * Keeps a banner going by loading one advertisement after another through MobileAds. Each round
 * holds the shared Loading weakly, so the chain ends once the view is gone; Present tells whoever
 * draws the strip.
 */
#include "platform/ads/BannerView.h"

#include "engine/base/PerRun.h"

namespace platform {
namespace {

engine::PerRun<BannerView::Presenter> presenter;

void Present(bool isShown) {
  if (*presenter) (*presenter)(isShown);
}

}  // namespace

// Outlives the view only until the network has answered.
struct BannerView::Loading : std::enable_shared_from_this<Loading> {
  std::string unit;
  double refreshSeconds;
  Notices notices;
  bool isShown = false;

  void Ask() {
    const std::weak_ptr<Loading> asked = weak_from_this();
    MobileAds::Load(AdFormat::Banner, unit, [asked](const FullScreenAdHandle& ad, const AdError& error) {
      const auto loading = asked.lock();
      if (!loading) return;
      // A failure ends the chain as well: the next round waits for another Load.
      if (!ad) return loading->notices.failed(error);
      loading->notices.loaded();
      loading->notices.paid({});
      // This may be another thread, so the presenter is called from the main one, and only if the
      // strip hasn't been hidden meanwhile.
      if (loading->isShown) MobileAds::ExecuteInUpdate([asked] { ShowNext(asked.lock().get()); });
      MobileAds::Later(loading->refreshSeconds, [asked] {
        if (const auto still = asked.lock()) still->Ask();
      });
    });
  }
  static void ShowNext(const Loading* loading) {
    if (loading && loading->isShown) Present(true);
  }
};

BannerView::BannerView(std::string unit, double refreshSeconds)
    : loading_(std::make_shared<Loading>()), response_(FullScreenAd(AdFormat::Banner, unit).Response()) {
  // Moved only now, since the initializers above still needed it for the response.
  loading_->unit = std::move(unit);
  loading_->refreshSeconds = refreshSeconds;
}

BannerView::~BannerView() {
  SetShown(false);
}

void BannerView::SetNotices(Notices notices) {
  loading_->notices = std::move(notices);
}

void BannerView::Load() {
  loading_->Ask();
}

void BannerView::SetShown(bool isShown) {
  // The presenter hears only of a change here: a second Show tells it nothing.
  if (std::exchange(loading_->isShown, isShown) != isShown) Present(isShown);
}

void BannerView::SetPresenter(Presenter shows) {
  *presenter = std::move(shows);
}

}  // namespace platform
