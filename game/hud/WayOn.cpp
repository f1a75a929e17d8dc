#include "game/hud/WayOn.h"

#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/SceneLoader.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/town/OverworldEntranceLoader.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

constexpr float kSecondsToSee = 1.6f;

// Whoever enters a store for the first time gets the money that it begins with.
MapName FindUnvisitedStore() {
  const SaveDataManager& player = SaveDataManager::Instance();
  for (const MapName store : player.UnlockedMapSaveData()) {
    const bool isVisited = store == MapName::Map1_FarmersMarket ||
                           store == PlayerPrefsProperties::CurrentMap() ||
                           Contains(player.IsStartUpMoneyToken(), store);
    if (!isVisited) return store;
  }
  return MapName::None;
}

// Then he is told what comes next here: the new store may wait.
bool IsBuildingAnew() {
  return RemodelSystemManager::Instance().IsCurrentStoreRemodel() && !UnlockPlot::UnlockPlots().empty();
}

void PointToCar() {
  const OverworldEntranceLoader* exit = OverworldEntranceLoader::Instance();
  auto* player = MainPlayerController::Instance();
  if (exit && player) player->HintAt(*exit->CarNodeTransform());
}

// The arrow comes after the ride, so that it lasts until he is on his way.
void ShowWayOut() {
  const OverworldEntranceLoader* exit = OverworldEntranceLoader::Instance();
  CameraPanManager* camera = CameraPanManager::Instance();
  if (!exit || !camera || camera->IsAbout(*exit->CarNodeTransform())) return;
  camera->SetUpCameraEvent(exit->CarNodeTransform(), kSecondsToSee, engine::Callback<>::To<&PointToCar>(),
                           true);
}

// Nothing comes of a long walk to the car either, but whoever has asked for the way wants no other work.
void KeepToWayOut(OnPlayerAtLossEvent& event) {
  const OverworldEntranceLoader* exit = OverworldEntranceLoader::Instance();
  const auto* player = MainPlayerController::Instance();
  engine::SceneObject* place = player ? player->PlaceShownByArrow() : nullptr;
  if (event.Caller || !exit || !place || place != exit->CarNodeTransform()) return;
  PointToCar();
  event.Caller = place;
}
const framework::Hears<OnPlayerAtLossEvent, &KeepToWayOut> keepsToWayOut;

}  // namespace

WayOn WayOn::Find() {
  WayOn way;
  if (SceneLoader::IsLiveEventLevel() || SceneLoader::IsOverworld() || IsBuildingAnew()) return way;
  way.store_ = FindUnvisitedStore();
  if (way.store_ != MapName::None) {
    way.kind_ = Kind::NewStore;
    return way;
  }
  const MapName here = PlayerPrefsProperties::CurrentMap();
  const RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  if (!UnlockPlot::UnlockPlots().empty() || !remodel.IsEnableRemodelSystem() ||
      StoreProgressManager::Instance().GetStoreProgress(here) < 1 ||
      remodel.GetStoreLevel(here) >= RemodelSystemManager::kHighestLevel) {
    return way;
  }
  way.store_ = here;
  way.kind_ = remodel.IsRemodelUnlock() ? Kind::Remodel : Kind::MoreStores;
  return way;
}

std::string WayOn::Words() const {
  using Text = LocalizationHelperBase;
  switch (kind_) {
    case Kind::NewStore: return Text::GetText("GotoText_CarNode") + " " + TownStore::Name(store_);
    case Kind::Remodel: return Text::GetText("Remodel");
    case Kind::MoreStores:
      return Text::FormatText("CompleteMoreStore", GameConfigTable::RemodelUnlockStoreNum() -
                                                       RemodelSystemManager::Instance().StoreCompletedNum());
    default: return "";
  }
}

void WayOn::Follow() const {
  if (kind_ != Kind::Remodel) return ShowWayOut();
  BasePopup::StampClickOpenTime();
  if (auto* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Remodel);
}

}  // namespace game
