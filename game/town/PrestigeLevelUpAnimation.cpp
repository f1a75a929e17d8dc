/*
 * Plays one of two states on its own object, which it switches on for that time, and tells the
 * caller when the motion has ended.
 */
#include "game/town/PrestigeLevelUpAnimation.h"

#include <utility>

#include "framework/UtilityApi.h"

namespace game {
namespace {

const engine::Registered<PrestigeLevelUpAnimation> registeredPrestigeLevelUpAnimation;

}  // namespace

void PrestigeLevelUpAnimation::PlayAnim(engine::Callback<> callback) {
  Owner().SetActive(true);
  endCallback = std::move(callback);
  animator->Play(obj == PrestigeLevelUpAnimObject::AnimPopup ? "LevelUpAnim" : "BackgroundFadeIn");
}

void PrestigeLevelUpAnimation::OnAnimEnd() {
  // Switched off before the callback, so that one which plays it again leaves it on.
  Owner().SetActive(false);
  framework::UtilityApi::SafeCallback(endCallback);
}

}  // namespace game
