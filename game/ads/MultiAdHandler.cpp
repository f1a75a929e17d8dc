/*
 * Keeps a list of providers loaded and chooses the one to show. Update starts a pass of LoadAds
 * whenever none is running; the pass goes through the providers in order, loads those that are due
 * and may pause in between. The choice is either the first provider that can be shown or the one
 * with the highest revenue. The order of the list therefore matters both for loading and for
 * showing.
 */
#include "game/ads/MultiAdHandler.h"

#include <algorithm>

#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"

namespace game {
namespace {

bool CanBeShown(const MultiAdHandler::Provider& provider) {
  return provider->IsReady() && !provider->IsAdRemoved();
}

}  // namespace

void MultiAdHandler::SetUp() {
  for (const Provider& provider : _adProviders) provider->Setup();
}

void MultiAdHandler::Update() {
  if (_loadAdsTask || _adProviders.empty()) return;
  framework::SceneObjectApi::BvStartFrameTask(_loadAdsTask, framework::GlobalContext::Instance(),
                                              LoadAds(this));
}

engine::FrameTask MultiAdHandler::LoadAds(engine::Ref<MultiAdHandler> self) {
  // A copy, because RemoveAds may empty the list while the pass is paused.
  const std::vector<Provider> providers = self->_adProviders;
  for (const Provider& provider : providers) {
    if (provider->IsReady()) {
      provider->ReloadHandler().OnAdRequestSuccess();
      if (self->IsOneEnough()) co_return;
      continue;
    }
    // LoadIfDue comes first in the condition, as it also moves the provider's clock on. The pause
    // follows only a load that was really started, and only if there are others to hold back.
    if (!self->LoadIfDue(provider) || !self->_isStaggeredLoad || providers.size() < 2) continue;
    co_await engine::Seconds(self->_multiAdUnitInterval);
    // The handler may be gone after the pause, so self is tested before anything else uses it. If
    // the provider became ready meanwhile, the pass ends and the later ones aren't asked in it.
    if (!self || provider->IsReady()) co_return;
  }
}

bool MultiAdHandler::LoadIfDue(const Provider& provider) {
  AdReloadHandler& handler = provider->ReloadHandler();
  handler.UpdateWithDeltaTime(engine::Time::Delta());
  if (provider->IsAdLoaded()) handler.ForceReload();  // and isn't ready: it has grown too old
  if (provider->IsAdLoading() || !handler.ShouldReloadAds()) return false;
  // The callback is tied to the provider because it holds a reference to that provider's reload
  // handler.
  provider->Load({provider.get(), [&handler](const AdProviderResult& result) {
                    result.Flag ? handler.OnAdRequestSuccess() : handler.OnAdRequestFailed();
                    // Reset at the start of the load and again here, so the time until the next
                    // one counts from the answer.
                    handler.ResetTimeElapsed();
                  }});
  handler.ResetTimeElapsed();
  return true;
}

void MultiAdHandler::ForceReload() {
  for (const Provider& provider : _adProviders) {
    provider->ReloadHandler().StartReloadingAds();
    provider->ReloadHandler().ForceReload();
  }
}

void MultiAdHandler::RemoveAds() {
  // The list is empty before the first RemoveAd runs, and Update has nothing to load from then on.
  for (const Provider& provider : std::exchange(_adProviders, {})) provider->RemoveAd();
}

MultiAdHandler::Provider MultiAdHandler::GetAvailableProvider() const {
  // Comparing revenues makes sense only with two or more, and if one ready provider isn't enough.
  return Count() < 2 || IsOneEnough() ? GetAvailableAdRoughMode() : GetAvailableAdGranularMode();
}

MultiAdHandler::Provider MultiAdHandler::GetAvailableAdRoughMode() const {
  const auto first = std::ranges::find_if(_adProviders, &CanBeShown);
  return first == _adProviders.end() ? nullptr : *first;
}

MultiAdHandler::Provider MultiAdHandler::GetAvailableAdGranularMode() const {
  Provider best;
  for (const Provider& provider : _adProviders) {
    if (!CanBeShown(provider)) continue;
    // Only a higher revenue wins, so of equal ones the earlier stays: 0.02, 0.05, 0.05 gives the
    // second.
    if (!best || provider->RevenueOnLoad() > best->RevenueOnLoad()) best = provider;
  }
  // No best one counts as trusted, which returns null and keeps it from being dereferenced. If the
  // best comes from a listed network, its revenue is disregarded and list order decides, which may
  // still pick the same provider.
  const bool isTrusted = !best || !std::ranges::count(_unReliableNetworks, best->LoadedAdNetwork());
  return isTrusted ? best : GetAvailableAdRoughMode();
}

bool MultiAdHandler::IsAdAvailable() const {
  for (const Provider& provider : _adProviders) {
    if (provider->IsShowing()) return false;
    if (CanBeShown(provider)) return true;
  }
  return false;
}

bool MultiAdHandler::IsShowingAd() const {
  return std::ranges::any_of(_adProviders, &LoadingAdProvider::IsShowing);
}

std::string MultiAdHandler::GetLoadError(int index) const {
  // A single provider answers for every index: 2 becomes 0. With more of them, an index out of
  // range gives an empty text.
  if (Count() == 1) index = 0;
  return index >= 0 && index < Count() ? _adProviders[index]->LoadError() : "";
}

}  // namespace game
