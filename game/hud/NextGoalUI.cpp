#include "game/hud/NextGoalUI.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/hud/WayOn.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockNode.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/terms/NodeUnlockMethod.h"

namespace game {
namespace {

const engine::Registered<NextGoalUI> registeredNextGoalUI;

constexpr double kSecondsBetweenLooks = 0.2;
constexpr float kSecondsToSee = 1.6f;

// The first one on the way that the player is shown, or else the cheapest. Whoever builds a store anew before
// he has paid for the next one is told what comes next here.
const UnlockPlot* FindGoal() {
  const bool isAnew = RemodelSystemManager::Instance().IsCurrentStoreRemodel();
  const UnlockPlot* goal = nullptr;
  for (const UnlockPlot* plot : UnlockPlot::UnlockPlots()) {
    if (!plot->MapConfigData || plot->IsPurchased ||
        plot->MapConfigData->NodeUnlockMethod != NodeUnlockMethod::Money) {
      continue;
    }
    const bool canWait = isAnew && plot->MapConfigData->BuyItemType == BuyObjectType::Store;
    if (plot->MapConfigData->IsNextRequiredNode && !canWait) return plot;
    if (!goal || plot->UnlockPrice < goal->UnlockPrice) goal = plot;
  }
  return goal;
}

}  // namespace

engine::FieldList<NextGoalUI> NextGoalUI::Fields() {
  return engine::Fields<&NextGoalUI::panel, &NextGoalUI::itemPicture, &NextGoalUI::otherPictures,
                        &NextGoalUI::workerPicture, &NextGoalUI::storePicture, &NextGoalUI::nameText,
                        &NextGoalUI::priceIcon, &NextGoalUI::priceText, &NextGoalUI::savedBar,
                        &NextGoalUI::animator>();
}

void NextGoalUI::OnEnabled() {
  panel->SetActive(false);
  StartTask(Watch());
}

engine::FrameTask NextGoalUI::Watch() {
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const bool isStoreWaiting = WayOn::Find().GetKind() == WayOn::Kind::NewStore;
    const UnlockPlot* goal = isStoreWaiting ? nullptr : FindGoal();
    panel->SetActive(goal);
    if (goal) Show(*goal);
  }
}

void NextGoalUI::Show(const UnlockPlot& plot) {
  const int whole = std::max(1, plot.MapConfigData->Price());
  const int paid = whole - plot.UnlockPrice;
  const int saved = std::min(whole, paid + plot.Purse().Amount());
  nameText->Text = plot.DisplayName();
  priceText->Text = engine::Format("{0:N0}", plot.UnlockPrice);
  savedBar->Value = static_cast<float>(saved) / static_cast<float>(whole);
  animator->SetBool("IsCalling", saved >= whole);
  if (auto* player = MainPlayerController::Instance()) player->LackingMoney = whole - saved;
  if (std::exchange(shownKey_, plot.Key) == plot.Key) return;
  ShowPicture(plot);
  priceIcon->Show(plot.PriceIcon());
  animator->Play("Pulse");
}

// Once he is taught everything else, and unless an arrow calls him there already.
void NextGoalUI::HintAt(const UnlockPlot& plot) {
  MainPlayerController* player = MainPlayerController::Instance();
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  if (player && !isTaught && !CameraPanManager::IsInView(plot.Owner())) player->HintAt(plot.Owner());
}

void NextGoalUI::ShowWhere() {
  const UnlockPlot* goal = FindGoal();
  CameraPanManager* camera = CameraPanManager::Instance();
  if (!goal || !camera || camera->IsAbout(goal->Owner())) return;
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  HintAt(*goal);
  goal->View().Call();
  camera->SetUpCameraEvent(&goal->Owner(), kSecondsToSee, {}, true);
}

void NextGoalUI::ShowPicture(const UnlockPlot& plot) const {
  const UnlockNode* node = UnlockNode::TryGetUnlockNode(plot.Key);
  const bool hasItem = node && node->ProduceItemId() >= 0;
  itemPicture->Owner().SetActive(hasItem);
  if (hasItem) itemPicture->SetImage(node->ProduceItemId());
  for (const Picture& picture : otherPictures) {
    picture.Shown->SetActive(node && !hasItem && picture.Type == node->UnlockType());
  }
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  if (!catalogue) return;
  if (plot.MapConfigData->BuyItemType == BuyObjectType::Worker) {
    workerPicture->Show(catalogue->GetWorkerImage(plot.MapConfigData->WorkerType));
  }
  if (node && node->UnlockType() == UnlockType::Store) {
    storePicture->Show(catalogue->GetStoreImage(UnlockManager::GetNextMap()));
  }
}

}  // namespace game
