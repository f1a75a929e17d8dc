#include "game/pass/BattlePassCollectMedalAnimation.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/pass/PassEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<BattlePassCollectMedalAnimation> registeredBattlePassCollectMedalAnimation;

constexpr float kSpreadSeconds = 0.25f;
constexpr float kRestSeconds = 0.25f;
constexpr float kFlightSeconds = 0.45f;
constexpr float kSecondsBetween = 0.05f;

}  // namespace

void BattlePassCollectMedalAnimation::PlayAnim(int medalNum, engine::Ref<engine::SceneObject> target,
                                               engine::Callback<> callback) {
  spawnNum = std::min(medalNum, static_cast<int>(medals.size()));
  for (int i = 0; i < static_cast<int>(medals.size()); ++i)
    medals[static_cast<size_t>(i)]->SetActive(i < spawnNum);
  for (int i = 0; i < spawnNum; ++i) StartTask(Fly(medals[static_cast<size_t>(i)], target, callback));
  if (spawnNum > 0) return;
  callback();
  Owner().Destroy();
}

engine::FrameTask BattlePassCollectMedalAnimation::Fly(Medal medal, Medal target,
                                                       engine::Callback<> callback) {
  const glm::vec3 spread = medal->Position();
  medal->SetPosition(Owner().Position());
  medal->SetLocalScale(glm::vec3(0.1f));
  co_await Move(medal, spread, enlargeScale, kSpreadSeconds);
  const auto place = std::ranges::find(medals, medal) - medals.begin();
  co_await engine::Seconds(kRestSeconds + kSecondsBetween * static_cast<float>(place));
  if (target) co_await Move(medal, target->Position(), reduceScale, kFlightSeconds);
  medal->SetActive(false);
  EventCenter::PostEvent<OnMedalHitBattlePassIcon>();
  OnArrived(callback);
}

engine::FrameTask BattlePassCollectMedalAnimation::Move(Medal medal, glm::vec3 to, float scale,
                                                        float seconds) {
  const glm::vec3 from = medal->Position();
  const float scaleBefore = medal->LocalScale().x;
  for (float time = 0; time < seconds; time += engine::Time::Delta()) {
    const float part = glm::smoothstep(0.0f, 1.0f, time / seconds);
    medal->SetPosition(glm::mix(from, to, part));
    medal->SetLocalScale(glm::vec3(glm::mix(scaleBefore, scale, part)));
    co_await engine::NextFrame();
  }
  medal->SetPosition(to);
}

void BattlePassCollectMedalAnimation::OnArrived(const engine::Callback<>& callback) {
  if (++reachedNum == 1) EventCenter::PostEvent<UpdateBattlePassIconProgress>();
  if (reachedNum < spawnNum) return;
  callback();
  Owner().Destroy();
}

}  // namespace game
