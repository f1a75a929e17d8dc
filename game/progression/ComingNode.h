#pragma once

#include "engine/scene/Component.h"

namespace game {

// A promise in a room that has just been opened: it stands where something of the store will be, and shows
// the good that will come from it, if any, until that can be bought.
class ComingNode : public engine::Component {
 public:
  std::string Key;  // of the node

  static auto Fields() { return engine::Fields<&ComingNode::Key>(); }

  void OnStart() override;

 private:
  bool IsOver() const;
  engine::FrameTask Wait();
};

}  // namespace game
