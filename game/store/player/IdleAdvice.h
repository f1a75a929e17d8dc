#pragma once

#include "engine/scene/FrameTask.h"
#include "engine/scene/SceneObject.h"
#include "game/store/player/CustomersFirst.h"

namespace game {

class GoodsAdvice;
class MainPlayerController;
class ProcessorsManager;

// Helps a player who has come no further for a while: the arrow at his feet leads to what his store waits
// for, and that hops, since not everybody minds an arrow. What he has begun comes first, then what he is
// taught or can buy at once, and then the work of the store.
class IdleAdvice {
 public:
  IdleAdvice(MainPlayerController& player, const GoodsAdvice& goods)
      : player_(player), goods_(goods), customers_(player, goods) {}

  engine::FrameTask Watch();

 private:
  bool HasNews();
  bool HasHisTask() const;
  void Help();
  engine::SceneObject* CallToGoal();
  engine::SceneObject* CallToWork();
  bool IsHintFresh() const;
  engine::SceneObject* CallWithGoodsTo(engine::SceneObject* place) const;
  engine::SceneObject* FindWhereToWait() const;
  bool IsWorthKeeping(const engine::SceneObject* needed) const;
  engine::SceneObject* FindWhatIsNeeded(const ProcessorsManager& stations) const;

  MainPlayerController& player_;
  const GoodsAdvice& goods_;  // knows where to go with full hands
  CustomersFirst customers_;
  engine::Ref<engine::SceneObject> hinted_;  // what it has shown him last
  double lastHint_ = 0;
  double lastStep_ = 0;
  double lastNews_ = 0;  // of his money or his goods
  int money_ = 0;
  int fewestGoods_ = 0;  // since he stands here
  int mostGoods_ = 0;
};

}  // namespace game
