#pragma once

#include "framework/GlobalContext.h"
#include "game/ads/FullScreenAdProvider.h"

namespace game {

// Lets the service hold some advertisements ready, and takes one of them for each show.
class PreloadedAdProvider : public FullScreenAdProvider {
 public:
  ~PreloadedAdProvider() override;

  bool IsReady() const override;
  void Setup() override;
  void RemoveAd() override;

  bool IsSetUp() const { return _isInitialized; }
  // Those that wait get stale, some time after the last show.
  bool NeedReload() const;
  // Fetches all of them anew.
  void ForceReload();

 protected:
  PreloadedAdProvider(const AdManner& manner, std::string unit, std::string preloadId, int bufferSize)
      : FullScreenAdProvider(manner, std::move(unit)),
        _preLoadId(std::move(preloadId)),
        _bufferSize(bufferSize) {}

  platform::FullScreenAdHandle TakeAd() override;

 private:
  void Begin();
  static engine::FrameTask C_ForceReload(engine::Ref<PreloadedAdProvider> self);
  void OnPreloaded() { EndFill(); }
  void OnPreloadFailed(const platform::AdError& error);
  void OnExhausted() { BeginFill(); }

  const std::string _preLoadId;
  const int _bufferSize;
  engine::DateTime lastAdShowTime = engine::DateTime::Max();  // or that of the last reload
  engine::TaskHandle forceReloadFrameTask;
};

}  // namespace game
