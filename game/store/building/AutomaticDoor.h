#pragma once

#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Component.h"

namespace game {

// Opens for whoever comes, and closes once it has stood empty for three seconds in all since it opened.
class AutomaticDoor : public engine::Component {
 public:
  engine::Ref<engine::ClipPlayer> _animation;  // has the clips "open" and "close"

  static auto Fields() { return engine::Fields<&AutomaticDoor::_animation>(); }

  bool IsOpen() const { return isOpen; }

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnUpdate() override;

 private:
  void SetOpen(bool open);

  std::vector<engine::Object::Id> insightColliders;
  bool isOpen = false;
  float timerOpen = 0;
};

}  // namespace game
