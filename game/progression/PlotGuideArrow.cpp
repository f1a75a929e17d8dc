#include "game/progression/PlotGuideArrow.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialEvents.h"
#include "game/wallet/Wallet.h"

namespace game {

using framework::EventCenter;

void PlotGuideArrow::SetUp() {
  const MapUnlockConfigData& row = *plot.MapConfigData;
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!EnableFeatureTable::EnablePlotIndicatorToggle() || isLoadingArrow || !pool ||
      !plot.guideArrowTransform || (!row.IsNextRequiredNode && row.BuyItemType != BuyObjectType::Store)) {
    return;
  }
  EventCenter::RegisterEvent<ShowPlotGuideArrowEvent, &PlotGuideArrow::ShowGuideArrow>(this);
  EventCenter::RegisterEvent<CheckIfChangeTargetPlotEvent, &PlotGuideArrow::ChangeTargetToThisPlot>(this);
  EventCenter::RegisterEvent<OnPlayerAtLossEvent, &PlotGuideArrow::CallPlayer>(this);
  isLoadingArrow = true;
  pool->FetchGuideArrowFromPool(
      *plot.guideArrowTransform,
      {this, [this](engine::SceneObject& arrow) { OnArrived(arrow); }, [this] { isLoadingArrow = false; }});
}

void PlotGuideArrow::OnArrived(engine::SceneObject& arrow) {
  isLoadingArrow = false;
  if (guideArrow || !plot.IsRunning() || plot.IsPurchased) {
    return NormalObjectPool::Instance()->ReturnGuideArrowToPool(arrow);
  }
  guideArrow = &arrow;
  arrowRenderer = arrow.FindBelow<engine::Visual>(true);
  Show(PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::PickUpMoney &&
       IsWanted(Wallet::OfStore().Amount()));
}

// While the player is taught, the tutorial alone decides where he is sent.
bool PlotGuideArrow::IsWanted(int money) const {
  if (!PlayerPrefsProperties::EnableTutorialArrow()) return false;
  const bool isTaught =
      EnableFeatureTable::EnableNewOnboardingToggle() &&
      std::ranges::find(Constant::TUTORIAL_NODE_KEYS, plot.Key) != Constant::TUTORIAL_NODE_KEYS.end();
  if (isTaught || PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished)
    return isTaught;
  return !IsForMoney() || money >= plot.UnlockPrice;
}

void PlotGuideArrow::ShowGuideArrow(ShowPlotGuideArrowEvent& event) {
  Show(event.IsShow && IsWanted(Wallet::OfStore().Amount()));
}

void PlotGuideArrow::OnMoneyChanged(int amount) {
  if (PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::Finished) Show(IsWanted(amount));
}

// One that is hidden calls nobody: he couldn't pay there yet.
void PlotGuideArrow::ChangeTargetToThisPlot() {
  MainPlayerController* player = MainPlayerController::Instance();
  if (IsCalling() && player && !IsAfterAnother()) player->SetTargetGuideArrowRenderer(arrowRenderer.Get());
}

bool PlotGuideArrow::IsCalling() const {
  return guideArrow && guideArrow->IsActiveSelf();
}
bool PlotGuideArrow::IsForMoney() const {
  return plot.MapConfigData->NodeUnlockMethod == NodeUnlockMethod::Money;
}

// Of several that he can pay, the first one calls him, which the bar at the top names, too.
bool PlotGuideArrow::IsAfterAnother() const {
  for (const UnlockPlot* other : UnlockPlot::UnlockPlots()) {
    if (other == &plot && IsForMoney()) return false;
    const PlotGuideArrow& arrow = other->GuideArrow();
    if (other != &plot && arrow.IsCalling() && arrow.IsForMoney()) return true;
  }
  return false;
}

void PlotGuideArrow::CallPlayer(OnPlayerAtLossEvent& event) {
  if (!guideArrow || !guideArrow->IsActive()) return;
  if (!event.Caller || CameraPanManager::IsInView(plot.Owner())) event.Caller = &plot.Owner();
  plot.View().Call();
}

// Another pad may have taken over the player's own arrow meanwhile: that one keeps it.
void PlotGuideArrow::Show(bool isShown) {
  if (!guideArrow) return;
  guideArrow->SetActive(isShown);
  MainPlayerController* player = MainPlayerController::Instance();
  if (isShown) {
    ChangeTargetToThisPlot();
  } else if (player && player->TargetGuideArrowRenderer() == arrowRenderer.Get()) {
    player->SetTargetGuideArrowRenderer(nullptr);
  }
}

void PlotGuideArrow::StopListening() {
  EventCenter::UnregisterEvent<ShowPlotGuideArrowEvent, &PlotGuideArrow::ShowGuideArrow>(this);
  EventCenter::UnregisterEvent<CheckIfChangeTargetPlotEvent, &PlotGuideArrow::ChangeTargetToThisPlot>(this);
  EventCenter::UnregisterEvent<OnPlayerAtLossEvent, &PlotGuideArrow::CallPlayer>(this);
}

void PlotGuideArrow::ReturnToPool() {
  StopListening();
  Show(false);
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (guideArrow && pool) pool->ReturnGuideArrowToPool(*guideArrow);
  guideArrow = {};
}

}  // namespace game
