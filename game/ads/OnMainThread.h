#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "platform/ads/MobileAds.h"

namespace game {

// For the networks, which answer on any thread: the callback runs in a later frame, on the main one.
template <class... Args>
std::function<void(Args...)> OnMainThread(engine::Callback<Args...> callback) {
  return [callback](Args... args) {
    platform::MobileAds::ExecuteInUpdate(
        [callback, ... kept = std::decay_t<Args>(args)] { callback(kept...); });
  };
}

}  // namespace game
