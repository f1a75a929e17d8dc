#include "game/ads/PreloadedAdProvider.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/SceneObjectApi.h"
#include "platform/ads/AdPreloader.h"

namespace game {

using framework::GlobalContext;
using framework::SceneObjectApi;
using platform::AdPreloader;

PreloadedAdProvider::~PreloadedAdProvider() {
  if (_isInitialized) AdPreloader::Destroy(_preLoadId);
}

bool PreloadedAdProvider::IsReady() const {
  return AdPreloader::IsAdAvailable(_preLoadId);
}

void PreloadedAdProvider::Setup() {
  if (IsAdRemoved() || std::exchange(_isInitialized, true)) return;
  Begin();
}

void PreloadedAdProvider::Begin() {
  BeginFill();
  AdPreloader::Preload(manner_.format, _preLoadId, _adUnitId, static_cast<size_t>(_bufferSize),
                       {.preloaded = Notice(&PreloadedAdProvider::OnPreloaded),
                        .failed = Notice(&PreloadedAdProvider::OnPreloadFailed),
                        .exhausted = Notice(&PreloadedAdProvider::OnExhausted)});
}

void PreloadedAdProvider::OnPreloadFailed(const platform::AdError& error) {
  loadError_ = error.message;
  engine::Log::Warning("There is no advertisement: " + loadError_);
}

platform::FullScreenAdHandle PreloadedAdProvider::TakeAd() {
  lastAdShowTime = engine::Clock::UtcNow();
  return AdPreloader::Take(_preLoadId);
}

bool PreloadedAdProvider::NeedReload() const {
  return engine::Clock::UtcNow() - lastAdShowTime >= engine::TimeSpan::FromMinutes(manner_.staleMinutes);
}

void PreloadedAdProvider::ForceReload() {
  if (IsAdRemoved() || forceReloadFrameTask) return;
  SceneObjectApi::BvStartFrameTask(forceReloadFrameTask, GlobalContext::Instance(), C_ForceReload(this));
}

engine::FrameTask PreloadedAdProvider::C_ForceReload(engine::Ref<PreloadedAdProvider> self) {
  self->lastAdShowTime = engine::Clock::UtcNow();
  AdPreloader::Destroy(self->_preLoadId);
  co_await engine::NextFrame();
  if (self && !self->IsAdRemoved()) self->Begin();
}

void PreloadedAdProvider::RemoveAd() {
  FullScreenAdProvider::RemoveAd();
  AdPreloader::Destroy(_preLoadId);
}

}  // namespace game
