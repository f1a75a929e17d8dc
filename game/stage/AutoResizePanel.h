#pragma once

#include "engine/ui/Rect.h"

namespace game {

// Becomes as large as what is put into it. Nothing in the game uses it yet.
class AutoResizePanel : public engine::Component {
 public:
  static engine::FieldList<AutoResizePanel> Fields() { return {}; }

  engine::Rect& RectTransform() const { return engine::Rect::Of(Owner()); }
  void SetChildren(engine::SceneObject& child);
  void ResizeToFitChildren();

  void OnStart() override;

 private:
  void InitTransform();

  engine::Ref<engine::SceneObject> childTransform;
  bool isInit = false;
};

}  // namespace game
