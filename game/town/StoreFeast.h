#pragma once

#include "engine/scene/Component.h"
#include "game/terms/MapName.h"

namespace game {

// What the player has earned when he has bought the next store, or the last thing of this one: confetti over
// the whole front, his car drives up and honks, and everybody cheers. Words come right after that.
class StoreFeast : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> confetti;     // over the front; it falls anew whenever that is switched on
  engine::Ref<engine::SceneObject> ownConfetti;  // around the player, wherever he is

  static engine::FieldList<StoreFeast> Fields();

  // For the store that has opened; for this one with `None`.
  void Begin(MapName opened);
  // Nothing else is offered to the player meanwhile.
  bool IsOn() const { return isOn_; }

  void OnCreated() override;

 private:
  engine::FrameTask Celebrate(MapName opened);
  void Throw() const;
  static engine::FrameTask ShowNewRoom();
  engine::FrameTask ShowCar(MapName opened);
  static engine::FrameTask Tell(MapName opened);
  void OnEnterOverworld();

  bool isOn_ = false;
  engine::TaskHandle celebrating_;
};

}  // namespace game
