/*
 * Walks a new player through saved steps and keeps one arrow, borrowed from a pool, at the target
 * of the current step. OnStart corrects the saved step by what the store holds, then waits for the
 * store before StartOnboarding listens for completed steps. With the new onboarding, a completed
 * step moves the saved one on, and PointToStep fetches, moves or returns the arrow. While the
 * first customer is awaited, a frame task may lead the player back to the goods without changing
 * the saved step; isArrowNeeded and isBackToGoods_ carry that state to the methods that place and
 * show the arrow.
 */
#include "game/tutorial/TutorialManager.h"

#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/Beckoning.h"
#include "game/stage/StageEvents.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/StoreEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/building/StoreManager.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/UnlockObject.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialEvents.h"

namespace game {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;
using Step = TutorialGuideStep;

namespace {

const engine::Registered<TutorialManager> registeredTutorialManager;

bool IsOwned(std::string_view key) {
  return SaveDataManager::Instance().HasBought(key);
}

// What the store holds tells more than the step that was saved: a step may have been done without its mark.
Step StepFromProgress() {
  const SaveDataManager& player = SaveDataManager::Instance();
  if (!EnableFeatureTable::EnableNewOnboardingToggle()) {
    if (IsOwned(Constant::TUTORIAL_CASH_REGISTER_KEY)) return Step::Finished;
    return Saved::HasStartMoney() ? Step::UnlockNode : Saved::CurrentTutorialGuide();
  }
  // The checks run from the latest achievement back to the earliest, so the first hit is the
  // furthest step. With plot and booth owned but nothing produced, the result is PickUpCorn, even
  // if UnlockCornPlot was saved.
  if (Saved::IsTakenMoneyFromCashRegister()) return Step::Finished;
  if (ValueOf(player.MoneyOnCashRegister(), Constant::TUTORIAL_CASH_REGISTER_KEY) > 0)
    return Step::CollectMoneyFromChasRegister;
  if (ValueOf(player.ProcessorsProducedNumSaveData(), Constant::TUTORIAL_CORN_BOOTH_KEY) > 0)
    return Step::ServeCustomerInCashregister;
  if (IsOwned(Constant::TUTORIAL_CORN_PLOT_KEY)) return Step::PickUpCorn;
  if (IsOwned(Constant::TUTORIAL_CORN_BOOTH_KEY)) return Step::UnlockCornPlot;
  if (IsOwned(Constant::TUTORIAL_CASH_REGISTER_KEY)) return Step::UnlockCornBooth;
  return Saved::HasStartMoney() ? Step::UnlockCashRegister : Saved::CurrentTutorialGuide();
}

Step StepAfter(Step step) {
  // The start money leads straight to the first pad.
  if (step == Step::PickUpMoney) return Step::UnlockCashRegister;
  // This needs the steps to be numbered in the order they are played, without gaps: PickUpCorn
  // plus one is MoveCornToBooth, while the last step and whatever lies behind it give Finished.
  if (step >= Step::CollectMoneyFromChasRegister) return Step::Finished;
  return static_cast<Step>(static_cast<int>(step) + 1);
}

}  // namespace

engine::FieldList<TutorialManager> TutorialManager::Fields() {
  return engine::Fields<&TutorialManager::guidePanelTransforms, &TutorialManager::guideArrowTransforms>();
}

void TutorialManager::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnServingAwaitedEvent, &TutorialManager::ShowGuideArrow>(this);
  if (Saved::CurrentTutorialGuide() == Step::Finished) Owner().Destroy();
}

void TutorialManager::OnStart() {
  const Step step = StepFromProgress();
  // This path returns before StartOnboarding, so the events for steps are not registered.
  if (step == Step::Finished) return Finish();
  if (step != Saved::CurrentTutorialGuide()) Saved::CurrentTutorialGuide.Set(step);
  if (auto* store = StoreManager::Instance()) {
    store->WaitUntilInitialized(engine::Callback<>::To<&TutorialManager::StartOnboarding>(this));
  }
}

void TutorialManager::StartOnboarding() {
  EventCenter::RegisterEvent<OnTutorialStepComplete, &TutorialManager::OnStepComplete>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &TutorialManager::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<OnPlayerAtLossEvent, &TutorialManager::CallPlayer>(this);
  if (EnableFeatureTable::EnableNewOnboardingToggle()) return PointToStep();
  for (const GuidePanelTransform& panel : guidePanelTransforms) {
    // Both signs are loaded at once, and LoadPanel leaves only the one of the saved step visible.
    if (panel.GuideStep == Step::PickUpMoney || panel.GuideStep == Step::UnlockNode) LoadPanel(panel);
  }
}

void TutorialManager::OnStepComplete() {
  const Step step = Saved::CurrentTutorialGuide();
  if (step == Step::Finished) return;
  if (!EnableFeatureTable::EnableNewOnboardingToggle()) {
    Finish();
    // Without the new onboarding the first completed step ends it all, whichever it was.
    // Destroying the owner also takes down the signs, through OnDestroyed.
    return Owner().Destroy();
  }
  // Logged before the saved step moves on, so the name is that of the step just done.
  Localytics::Log_TuTorialStep(engine::EnumText(step));
  const Step next = StepAfter(step);
  if (next == Step::Finished) return Finish();
  Saved::CurrentTutorialGuide.Set(next);
  PointToStep();
}

void TutorialManager::Finish() {
  ReturnArrow();
  // Saved before the events go out, so that whoever hears them already reads Finished.
  Saved::CurrentTutorialGuide.Set(Step::Finished);
  EventCenter::PostEvent(ShowPlotGuideArrowEvent{.IsShow = true});
  EventCenter::PostEvent<OnTutorialFinishedEvent>();
  InvokeTutorialCompleteCallback();
}

void TutorialManager::InvokeTutorialCompleteCallback() {
  // The list is emptied before it is notified. So a callback runs once, and one added meanwhile
  // lands in the new list.
  std::exchange(waiting, {}).Notify();
}

void TutorialManager::OnEnterOverWorld() {
  ReturnArrow();
}

// ---- the signs

void TutorialManager::LoadPanel(const GuidePanelTransform& panel) {
  // Step and place are captured by value, since the sign may arrive after this method has
  // returned. The step saved at that moment decides whether it is seen.
  const auto place = [this, step = panel.GuideStep, at = panel.PanelTransform](const engine::Template& made) {
    engine::SceneObject& sign = made->Copy(at.Get());
    sign.SetActive(step == Saved::CurrentTutorialGuide());
    guidePanelList[step] = &sign;
  };
  AddressableLoadManager::Instance().LoadSceneObject(panel.PanelRef, {this, place});
}

void TutorialManager::VisiblePanel(Step step, bool isVisible) {
  const auto panel = guidePanelList.find(step);
  // Without a sign nothing happens at all, and the saved step stays as it was.
  if (panel == guidePanelList.end() || !panel->second) return;
  panel->second->SetActive(isVisible);
  if (isVisible && Saved::CurrentTutorialGuide() != Step::Finished) Saved::CurrentTutorialGuide.Set(step);
}

void TutorialManager::OnDestroyed() {
  // The signs were copied below their PanelTransform, which need not lie below the manager, so
  // they are destroyed one by one.
  for (const auto& [step, panel] : guidePanelList) {
    if (panel) panel->Destroy();
  }
}

// ---- the arrow

engine::SceneObject* TutorialManager::TargetOf(Step step) const {
  if (!EnableFeatureTable::EnableNewOnboardingToggle()) return nullptr;
  for (const GuideArrowTransform& target : guideArrowTransforms) {
    if (target.GuideStep == step) return target.ArrowTransform.Get();
  }
  return nullptr;
}

void TutorialManager::PointToStep() {
  const Step step = Saved::CurrentTutorialGuide();
  // Nobody is to be served before the first customer has come.
  isArrowNeeded = step != Step::ServeCustomerInCashregister;
  // The leading back belongs to the former step. Left running, its task would go on setting the
  // arrow to PickUpCorn or MoveCornToBooth.
  isBackToGoods_ = false;
  StopTask(leadingBack_);
  if (!isArrowNeeded) StartTask(leadingBack_, C_LeadBackToGoods());
  if (auto* player = MainPlayerController::Instance()) player->IsShowArrow = isArrowNeeded;
  engine::SceneObject* target = TargetOf(step);
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!target) {
    ReturnArrow();
  } else if (guideArrow) {
    PlaceArrow();
  } else if (pool && !isLoadingArrow) {
    // While an arrow is on its way, further steps fetch no second one; OnArrowArrived places it by
    // the step that holds then. The second callback clears the flag, so that a later step can try
    // again.
    isLoadingArrow = true;
    pool->FetchGuideArrowFromPool(*target,
                                  {this, [this](engine::SceneObject& arrow) { OnArrowArrived(arrow); },
                                   [this] { isLoadingArrow = false; }});
  }
}

// While leading back, the saved step stays ServeCustomerInCashregister and the hands decide: empty
// ones point to the corn, one item or more to the booth.
Step TutorialManager::StepToShow() const {
  if (!isBackToGoods_) return Saved::CurrentTutorialGuide();
  const auto* player = MainPlayerController::Instance();
  return player && player->GetInHandItemNum() > 0 ? Step::MoveCornToBooth : Step::PickUpCorn;
}

// Whoever has brought one cob waits behind the register, and the first customer at the shelf for another one.
engine::FrameTask TutorialManager::C_LeadBackToGoods() {
  constexpr float kPatience = 6;
  co_await engine::Seconds(kPatience);
  isArrowNeeded = isBackToGoods_ = true;
  if (auto* player = MainPlayerController::Instance()) player->IsShowArrow = true;
  // The empty value makes the first round place the arrow, and later rounds do so only when the
  // step to show changes. The loop has no end of its own; StopTask ends it.
  for (std::optional<Step> shown;; co_await engine::NextFrame()) {
    if (guideArrow && shown != StepToShow()) {
      shown = StepToShow();
      PlaceArrow();
    }
  }
}

void TutorialManager::OnArrowArrived(engine::SceneObject& arrow) {
  isLoadingArrow = false;
  guideArrow = &arrow;
  arrowRenderer = arrow.FindBelow<engine::Visual>(true);
  PlaceArrow();
}

// The player may have done the step while its arrow was on the way.
void TutorialManager::PlaceArrow() {
  engine::SceneObject* target = TargetOf(StepToShow());
  if (!target) return ReturnArrow();
  guideArrow->SetParent(target, false);
  guideArrow->SetLocalPosition({});
  guideArrow->SetLocalAngles({});
  guideArrow->SetLocalScale(glm::vec3(1));
  // The arrow is moved even when it must stay hidden, as at ServeCustomerInCashregister, so that
  // showing it later is enough.
  ShowTutorialArrow(Saved::EnableTutorialArrow());
}

void TutorialManager::ShowTutorialArrow(bool isShow) {
  if (!guideArrow) return;
  guideArrow->SetActive(isShow && isArrowNeeded);
  if (auto* player = MainPlayerController::Instance())
    player->SetTargetGuideArrowRenderer(arrowRenderer.Get());
}

void TutorialManager::ShowGuideArrow() {
  StopTask(leadingBack_);
  isArrowNeeded = true;
  if (auto* player = MainPlayerController::Instance()) player->IsShowArrow = true;
  // Only an arrow that was leading back has to move to the register again. Otherwise it already
  // has its place, and just its visibility changes.
  if (std::exchange(isBackToGoods_, false) && guideArrow) return PlaceArrow();
  ShowTutorialArrow(Saved::EnableTutorialArrow());
}

// Not everybody minds an arrow.
void TutorialManager::CallPlayer(OnPlayerAtLossEvent& event) {
  constexpr float kNear = 3;
  engine::SceneObject* place = guideArrow && guideArrow->IsActive() ? TargetOf(StepToShow()) : nullptr;
  if (!place) return;
  // The place of the arrow is the answer when nothing nearer is found, and then nothing beckons.
  event.Caller = place;
  engine::Component* shown = nullptr;
  const auto distance = [&](const engine::Component& thing) {
    return glm::distance(thing.Owner().Position(), place->Position());
  };
  const auto consider = [&](engine::Component& thing) {
    // The first find must lie closer than 3, and each later one closer than the last: of things at
    // 2.5, 1 and 2 the one at 1 stays.
    if (distance(thing) < (shown ? distance(*shown) : kNear)) shown = &thing;
  };
  engine::World::Visit<UnlockObject>(consider);
  engine::World::Visit<MoneyStack>([&](MoneyStack& cash) {
    if (cash.CurrMoney() > 0) consider(cash);
  });
  if (!shown) return;
  event.Caller = &shown->Owner();
  Beckoning::Start(shown->Owner());
}

void TutorialManager::ReturnArrow() {
  if (!guideArrow) return;
  auto* player = MainPlayerController::Instance();
  // The player's renderer is cleared only if it is still this arrow's, so that another arrow set
  // since then is kept.
  if (player && player->TargetGuideArrowRenderer() == arrowRenderer.Get()) {
    player->SetTargetGuideArrowRenderer(nullptr);
  }
  if (auto* pool = NormalObjectPool::Instance()) pool->ReturnGuideArrowToPool(*guideArrow);
  // Forgotten here, so that the next step with a target fetches an arrow anew.
  guideArrow = {};
}

}  // namespace game
