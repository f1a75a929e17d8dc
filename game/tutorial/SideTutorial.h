#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Shows the trash bin to a player who carries what nothing in the store can take. Once is enough.
class SideTutorial : public MonoInstance<SideTutorial> {
 public:
  static engine::FieldList<SideTutorial> Fields() { return {}; }

  void OnCreated() override;

 private:
  void CheckHands();
  void OnShown();

  bool isPanning = false;
};

}  // namespace game
