#pragma once

#include <vector>

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace game {

struct OnInterstitialSuccess;

// Thanks for a commercial break with cash that flies onto the floor and then to the player. It is his
// already.
class CommercialBreakRewardMoney : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> spawnMoneyTransform;
  std::vector<engine::Ref<engine::SceneObject>> floorMoneyTransforms;  // a note lands on each
  engine::Curve moneyHeightCurve;                                      // of its flight, from 0 to 1
  engine::Curve moneyScaleCurve;                                       // its size in the first second

  static engine::FieldList<CommercialBreakRewardMoney> Fields();

  void OnStart() override;

 private:
  void OnSuccess(OnInterstitialSuccess& event);
  engine::FrameTask Fly(engine::Ref<engine::SceneObject> note, size_t index, int reward);
  void OnRelease();

  std::vector<engine::Ref<engine::SceneObject>> moneyInAir;
};

}  // namespace game
