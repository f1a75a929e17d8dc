/*
 * Keeps the callbacks of those who wait for a show, answers them, and reports what an
 * advertisement has earned. Show only registers the callback and the source; the answer comes
 * through AnswerShow, which is left to the subclasses. RemoveAd ends the waiting without one.
 */
#include "game/ads/AdProvider.h"

#include "framework/EventCenter.h"
#include "game/ads/AdMobImpression.h"
#include "game/ads/AdMobNetworkNameConverter.h"
#include "game/ads/MaxImpression.h"
#include "game/services/AdEvents.h"

namespace game {

void AdProvider::Show(const std::string& source, const AdResultCallback& callback) {
  _adShowResultCallback += callback;
  _source = source;
}

void AdProvider::RemoveAd() {
  _isAdRemoved = true;
  _isShowing = false;
  _adShowResultCallback.Clear();
  // Notices made earlier carry the old turn, so they do nothing when they arrive after this.
  TurnAway();
}

void AdProvider::AnswerShow(bool isSuccess, std::optional<std::string> info) {
  Answer(_adShowResultCallback, isSuccess, std::move(info));
}

void AdProvider::Answer(engine::CallbackList<const AdProviderResult&>& callbacks, bool isSuccess,
                        std::optional<std::string> info) {
  const AdProviderResult result{.Flag = isSuccess, .AdProvider = this, .Info = std::move(info)};
  // Emptied before the call, so a callback that asks for another show is kept for the next answer
  // instead of being wiped with this one.
  std::exchange(callbacks, {}).Notify(result);
}

void AdProvider::TellEarnings(const platform::AdResponse& response, const platform::AdValue& value,
                              bool isMax, const std::string& adUnitId, const char* formatName) const {
  // For example, 2500 micros are 0.0025 as earned for MAX, but 2.5 for a thousand shows otherwise.
  const auto micros = static_cast<double>(value.micros);
  framework::EventCenter::PostEvent(OnAdsEventV2{
      .source = _source,
      .network = isMax ? response.adapterClassName
                       : AdMobNetworkNameConverter::GetAdNetwrokName(response.adapterClassName),
      .state = AdsState::Success,
      // One mediation tells what was earned, the other what a thousand of them would earn.
      .value = isMax ? static_cast<float>(micros / 1e6) : micros / 1000,
      .adType = AdType(),
      .mediationGroup = isMax ? "" : AdMobNetworkNameConverter::GetMediationGroup(&response),
  });
  const auto send = isMax ? &SendMaxImpression : &SendAdmobImpression;
  send(response, value, adUnitId, formatName);
}

}  // namespace game
