#include "game/ads/AdProvider.h"

namespace game {

void AdProvider::Show(const std::string& source, const AdResultCallback& callback) {
  _adShowResultCallback += callback;
  _source = source;
}

void AdProvider::RemoveAd() {
  _isAdRemoved = true;
  _isShowing = false;
  _adShowResultCallback.Clear();
  TurnAway();
}

void AdProvider::AnswerShow(bool isSuccess, std::optional<std::string> info) {
  Answer(_adShowResultCallback, isSuccess, std::move(info));
}

void AdProvider::Answer(engine::CallbackList<const AdProviderResult&>& callbacks, bool isSuccess,
                        std::optional<std::string> info) {
  const AdProviderResult result{.Flag = isSuccess, .AdProvider = this, .Info = std::move(info)};
  std::exchange(callbacks, {}).Notify(result);
}

}  // namespace game
