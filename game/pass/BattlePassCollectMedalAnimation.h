#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

// Medals that spread from one place and fly to the icon of the pass one after another.
class BattlePassCollectMedalAnimation : public engine::Component {
 public:
  // Where content has put them is where they spread to. There are never more, however many are earned.
  std::vector<engine::Ref<engine::SceneObject>> medals;
  float enlargeScale = 1.2f;
  float reduceScale = 0.6f;

  static auto Fields() {
    return engine::Fields<&BattlePassCollectMedalAnimation::medals,
                          &BattlePassCollectMedalAnimation::enlargeScale,
                          &BattlePassCollectMedalAnimation::reduceScale>();
  }

  void PlayAnim(int medalNum, engine::Ref<engine::SceneObject> target, engine::Callback<> callback);

 private:
  using Medal = engine::Ref<engine::SceneObject>;

  engine::FrameTask Fly(Medal medal, Medal target, engine::Callback<> callback);
  static engine::FrameTask Move(Medal medal, glm::vec3 to, float scale, float seconds);
  void OnArrived(const engine::Callback<>& callback);

  int spawnNum = 0;
  int reachedNum = 0;
};

}  // namespace game
