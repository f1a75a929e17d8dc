#pragma once

#include "engine/picture/Visual.h"
#include "game/shell/MonoInstance.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

struct GuideArrowTransform {
  TutorialGuideStep GuideStep{};
  engine::Ref<engine::SceneObject> ArrowTransform;

  static auto Fields() {
    return engine::Fields<&GuideArrowTransform::GuideStep, &GuideArrowTransform::ArrowTransform>();
  }
};

// Leads a new player by an arrow from the start money to his first income. The pads on the way have arrows of
// their own.
class TutorialManager : public MonoInstance<TutorialManager> {
 public:
  std::vector<GuideArrowTransform> guideArrowTransforms;

  static engine::FieldList<TutorialManager> Fields();

  void OnCreated() override;
  void OnStart() override;

  // The sign of a step, where there is one. Showing it begins the step.
  void VisiblePanel(TutorialGuideStep /*step*/, bool /*isVisible*/) {}
  // The first customer waits at the register.
  void ShowGuideArrow();
  // The player wants to see arrows, or no longer.
  void ShowTutorialArrow(bool isShow);

 private:
  void StartOnboarding();
  void OnStepComplete();
  void OnEnterOverWorld();
  void Finish();

  engine::SceneObject* TargetOf(TutorialGuideStep step) const;
  void PointToStep();
  void OnArrowArrived(engine::SceneObject& arrow);
  void PlaceArrow();
  void ReturnArrow();

  engine::Ref<engine::SceneObject> guideArrow;
  engine::Ref<engine::Visual> arrowRenderer;
  bool isLoadingArrow = false;
  bool isArrowNeeded = false;
};

}  // namespace game
