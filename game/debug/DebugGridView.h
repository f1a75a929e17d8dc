#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Lines on the ground of a store, two units apart and every fifth a strong one, for whoever lays out a store.
class DebugGridView : public MonoInstance<DebugGridView> {
 public:
  static auto Fields() { return engine::NoFields<DebugGridView>(); }

  bool IsShowing() const;
  void ShowGridView(bool isShow);

  void OnCreated() override;

 private:
  void MakeLines();
  void AddLine(float place, bool isAcross);
  void OnEnterOverWorld();

  engine::Ref<engine::SceneObject> gridLinesObj;
};

}  // namespace game
