#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "game/terms/CurrencyType.h"

namespace game {

// Icons of a currency that appear in groups and fly into its bar, whose picture they have. The first one to
// arrive lets the bar count.
class CollectCurrencyAnimation : public engine::Component {
 public:
  // What starts together.
  struct FlyingCurrencyGroup {
    std::vector<engine::Ref<engine::Group>> FlyingCurrencies;
    static auto Fields() { return engine::Fields<&FlyingCurrencyGroup::FlyingCurrencies>(); }
  };

  CurrencyType type{};
  std::vector<FlyingCurrencyGroup> flyingCurrencyGroups;
  engine::Curve fadeInCurve{{0, 0}, {1, 1}};   // over the time that an icon takes to appear
  engine::Curve scalingCurve{{0, 1}, {1, 1}};  // over the time that it takes to grow
  float fadeInTime = 0.1f;                     // also from one group to the next
  float scalingTime = 0.3f;
  float flyingTime = 1;  // the greater, the faster an icon flies that has a long way

  static engine::FieldList<CollectCurrencyAnimation> Fields();

  void PlayAnim();

  void OnStart() override;
  void OnDestroyed() override;

 private:
  using Icon = engine::Ref<engine::Group>;

  engine::FrameTask C_PlayCollectCurrencyAnimation(glm::vec3 target);
  engine::FrameTask C_CurrencyAnimation(Icon flying, glm::vec3 target);
  engine::FrameTask C_ShowCurrency(Icon flying);
  engine::FrameTask C_CurrencyMoveToTarget(Icon flying, glm::vec3 target);
  void OnArrived();
  void ReturnToObjectPool();

  int totalFlyingCurrencyNum = 0;
  int reachTargetNum = 0;
  bool isOver_ = false;
};

}  // namespace game
