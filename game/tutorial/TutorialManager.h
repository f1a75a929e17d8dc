#pragma once

#include <map>

#include "engine/picture/Visual.h"
#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

struct OnPlayerAtLossEvent;

struct GuideArrowTransform {
  TutorialGuideStep GuideStep{};
  engine::Ref<engine::SceneObject> ArrowTransform;

  static auto Fields() {
    return engine::Fields<&GuideArrowTransform::GuideStep, &GuideArrowTransform::ArrowTransform>();
  }
};

// A sign that stands in the store while a step lasts.
struct GuidePanelTransform {
  TutorialGuideStep GuideStep{};
  engine::Ref<engine::SceneObject> PanelTransform;
  engine::TemplateRef PanelRef;

  static auto Fields() {
    return engine::Fields<&GuidePanelTransform::GuideStep, &GuidePanelTransform::PanelTransform,
                          &GuidePanelTransform::PanelRef>();
  }
};

// Leads a new player by an arrow from the start money to his first income. The pads on the way have arrows of
// their own. With the new onboarding switched off, signs lead him no further than to his first purchase.
class TutorialManager : public MonoInstance<TutorialManager> {
 public:
  std::vector<GuidePanelTransform> guidePanelTransforms;
  std::vector<GuideArrowTransform> guideArrowTransforms;

  static engine::FieldList<TutorialManager> Fields();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  // The sign of a step, where there is one. Showing it begins the step.
  void VisiblePanel(TutorialGuideStep step, bool isVisible);
  // The first customer waits at the register.
  void ShowGuideArrow();
  // The player wants to see arrows, or no longer.
  void ShowTutorialArrow(bool isShow);
  // Once, when the last step is done.
  void WaitUntilTutorialComplete(const engine::Callback<>& callback) { waiting += callback; }

 private:
  void StartOnboarding();
  void LoadPanel(const GuidePanelTransform& panel);
  void OnStepComplete();
  void OnEnterOverWorld();
  void Finish();
  void InvokeTutorialCompleteCallback();

  engine::SceneObject* TargetOf(TutorialGuideStep step) const;
  TutorialGuideStep StepToShow() const;
  engine::FrameTask C_LeadBackToGoods();
  void PointToStep();
  void OnArrowArrived(engine::SceneObject& arrow);
  void PlaceArrow();
  void ReturnArrow();
  void CallPlayer(OnPlayerAtLossEvent& event);

  std::map<TutorialGuideStep, engine::Ref<engine::SceneObject>> guidePanelList;
  engine::Ref<engine::SceneObject> guideArrow;
  engine::Ref<engine::Visual> arrowRenderer;
  engine::CallbackList<> waiting;
  bool isLoadingArrow = false;
  bool isArrowNeeded = false;
  bool isBackToGoods_ = false;  // those brought were too few for the first customer
  engine::TaskHandle leadingBack_;
};

}  // namespace game
