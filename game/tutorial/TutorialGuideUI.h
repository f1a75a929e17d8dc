#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/terms/TutorialArowUIPosition.h"

namespace game {

// Dims the screen but for one button, and points at that.
class TutorialGuideUI : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> bgObject;
  engine::Ref<engine::Rect> arrowRect;

  static auto Fields() { return engine::Fields<&TutorialGuideUI::bgObject, &TutorialGuideUI::arrowRect>(); }
  static engine::HandlerList Handlers() { return engine::Handlers<&TutorialGuideUI::CallToButton>(); }

  // Until the button is pressed, or gone. Calls back once, after whatever else the button does.
  void Show(engine::Button& targetButton, TutorialArowUIPosition position, engine::Callback<> customCallback);
  // The arrow stays there when the target moves.
  void SetArrow(engine::SceneObject& targetTransform, TutorialArowUIPosition position);
  engine::SceneObject* PointedAt() const { return pointedAt.Get(); }
  // Whoever presses anything else sees the button hop.
  void CallToButton();

  void OnCreated() override;
  void OnLateUpdate() override;
  void OnSeen() override;
  void OnDestroyed() override;

 private:
  void Finish();
  void Release();

  engine::Ref<engine::Button> target;
  engine::Ref<engine::Canvas> lift;  // what brings the button above the dim
  engine::Callback<> callback;
  engine::Ref<engine::SceneObject> pointedAt;
  glm::vec2 side{0};
  float turn = 0;
};

}  // namespace game
