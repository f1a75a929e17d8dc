/*
 * Flies icons into a currency's bar and reports the progress through events. PlayAnim counts the
 * icons and starts a task that launches the groups in turn; every icon then runs its own task to
 * appear, fly and report its arrival. These tasks share two counters, and the last arrival ends
 * the whole animation. ReturnToObjectPool is the common way out, also when nothing can fly or the
 * overworld is entered or left.
 */
#include "game/wallet/CollectCurrencyAnimation.h"

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/stage/StageEvents.h"
#include "game/wallet/CurrencyFlyIns.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CollectCurrencyAnimation> registeredCollectCurrencyAnimation;

constexpr float kLongestFlight = 1.5f;  // in seconds
constexpr float kNear = 1;

}  // namespace

engine::FieldList<CollectCurrencyAnimation> CollectCurrencyAnimation::Fields() {
  return engine::Fields<&CollectCurrencyAnimation::type, &CollectCurrencyAnimation::flyingCurrencyGroups,
                        &CollectCurrencyAnimation::fadeInCurve, &CollectCurrencyAnimation::scalingCurve,
                        &CollectCurrencyAnimation::fadeInTime, &CollectCurrencyAnimation::scalingTime,
                        &CollectCurrencyAnimation::flyingTime>();
}

void CollectCurrencyAnimation::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CollectCurrencyAnimation::ReturnToObjectPool>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &CollectCurrencyAnimation::ReturnToObjectPool>(this);
}

void CollectCurrencyAnimation::PlayAnim() {
  const CurrencyUIController* bars = CurrencyUIController::Instance();
  const engine::Image* picture = bars ? bars->GetCurrencyPicture(type) : nullptr;
  for (const FlyingCurrencyGroup& group : flyingCurrencyGroups) {
    for (const Icon& flying : group.FlyingCurrencies) {
      // The total is complete before any icon takes off, so OnArrived can't take an early arrival
      // for the last.
      ++totalFlyingCurrencyNum;
      flying->Alpha = 0;
      if (auto* image = flying->Find<engine::Image>(); image && picture) image->ShowSameAs(*picture);
    }
  }
  if (!bars || totalFlyingCurrencyNum == 0) return ReturnToObjectPool();
  StartTask(C_PlayCollectCurrencyAnimation(bars->GetCurrencyUIPosition(type)));
}

engine::FrameTask CollectCurrencyAnimation::C_PlayCollectCurrencyAnimation(glm::vec3 target) {
  for (const FlyingCurrencyGroup& group : flyingCurrencyGroups) {
    for (const Icon& flying : group.FlyingCurrencies) StartTask(C_CurrencyAnimation(flying, target));
    // Groups overlap: this waits for the fade time, not for the flights. With 0.1 the third group
    // starts about 0.2 seconds after the first.
    co_await engine::Seconds(fadeInTime);
  }
}

engine::FrameTask CollectCurrencyAnimation::C_CurrencyAnimation(Icon flying, glm::vec3 target) {
  co_await C_ShowCurrency(flying);
  co_await C_CurrencyMoveToTarget(flying, target);
  OnArrived();
  EventCenter::PostEvent(OnCurrencyHitCurrencyUiEvent{.CurrencyType = type});
}

engine::FrameTask CollectCurrencyAnimation::C_ShowCurrency(Icon flying) {
  engine::SceneObject& object = flying->Owner();
  object.SetLocalScale(glm::vec3(scalingCurve.At(0)));
  // A time of zero skips the loop, and with it the division.
  for (float time = 0; time < fadeInTime; time += engine::Time::Delta()) {
    flying->Alpha = fadeInCurve.At(time / fadeInTime);
    co_await engine::NextFrame();
  }
  // The loop may end without having sampled the curve's end, so the final value is set here.
  flying->Alpha = 1;
  for (float time = 0; time < scalingTime; time += engine::Time::Delta()) {
    object.SetLocalScale(glm::vec3(scalingCurve.At(time / scalingTime)));
    co_await engine::NextFrame();
  }
  object.SetLocalScale(glm::vec3(scalingCurve.At(1)));
}

engine::FrameTask CollectCurrencyAnimation::C_CurrencyMoveToTarget(Icon flying, glm::vec3 target) {
  engine::SceneObject& object = flying->Owner();
  // With flyingTime at 1 the first term below is the length of `target`: 900 gives 900 units a
  // second. The second is a floor: a way of 600 is flown at 400 or more, so in about 1.5 seconds
  // at most.
  const glm::vec3 start = object.Position();
  // The distance of a point on the way from the corner of the screen, which can be next to nothing.
  const float speed = std::max(glm::length(glm::mix(start, target, std::clamp(flyingTime, 0.0f, 1.0f))),
                               glm::distance(start, target) / kLongestFlight);
  while (glm::distance(object.Position(), target) > kNear) {
    const glm::vec3 way = target - object.Position();
    const float step = speed * engine::Time::Delta();
    // A step that would pass the target lands on it, which keeps the icon from swinging around it
    // on slow frames.
    object.SetPosition(glm::length(way) <= step ? target : object.Position() + glm::normalize(way) * step);
    co_await engine::NextFrame();
  }
  flying->Alpha = 0;
}

void CollectCurrencyAnimation::OnArrived() {
  if (++reachTargetNum == 1) EventCenter::PostEvent(OnCurrencyMoveToBarEvent{.CurrencyType = type});
  if (reachTargetNum == totalFlyingCurrencyNum) ReturnToObjectPool();
}

void CollectCurrencyAnimation::ReturnToObjectPool() {
  // The last arrival and the overworld events can both lead here; only the first call does
  // anything, so the end is told once.
  if (std::exchange(isOver_, true)) return;
  CurrencyUIController* bars = CurrencyUIController::Instance();
  // Its bar was there for this only. An event's store has others than the popups.
  if (type == CurrencyType::NanoToken && bars) {
    BasePopup::IsAnyPopupOpened() ? bars->ShowUI(CurrencyUIController::mainGameUIs, false)
                                  : bars->ResetCurrentUIs();
  }
  EventCenter::PostEvent(CollectCurrencyAnimationEvent{.IsStart = false, .CurrencyType = type});
  Owner().Destroy();
}

void CollectCurrencyAnimation::OnDestroyed() {
  EventCenter::PostEvent(CurrencyCollectAnimEvent{.b_SetInteractable = true});
}

}  // namespace game
