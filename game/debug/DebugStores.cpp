// Stores, what stands in them, and who works there.

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/RunningEvent.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

// ---- to another one

std::vector<std::string> StoreNames() {
  std::vector<std::string> names;
  for (const MapName map : StoreConfigTable::Instance().AvailableStores()) {
    names.push_back(engine::EnumText(map));
  }
  return names;
}
// Spelled by EnumText as in StoreNames, so DebugRow finds it among the choices and steps on from
// there.
std::string CurrentStore() {
  return engine::EnumText(Saved::CurrentMap());
}

// The start would go on with whatever is loaded in place of the interface.
void CheckThatGameHasStarted() {
  if (!UIManager::Instance()) throw std::runtime_error("the game isn't far enough yet to load a store");
}

// Of two scenes that are asked for at once only the first one comes.
void CheckThatWayIsFree() {
  CheckThatGameHasStarted();
  if (SceneLoader::Instance().LoadSceneState()) throw std::runtime_error("another scene is being loaded");
}

// This only changes what is saved. SkipTutorial therefore enters the store again afterwards.
void FinishTutorial() {
  Saved::IsTakenMoneyFromCashRegister.Set(true);
  Saved::CurrentTutorialGuide.Set(TutorialGuideStep::Finished);
}

void ChangeMap(MapName map) {
  // Nothing happens for the store the player is in, so its tutorial isn't ended either.
  if (map == Saved::CurrentMap()) return;
  // A store has to be on the list and also have a table of what can be unlocked in it. Everything
  // that can refuse the trip stands before FinishTutorial, so a refused one leaves the save as it
  // was.
  if (!Contains(StoreConfigTable::Instance().AvailableStores(), map) ||
      !framework::FlightHelper::GetTableData(FlightTable::GetMapUnlockTable(map))) {
    throw std::runtime_error("Can not find the selected map!");
  }
  CheckThatWayIsFree();
  FinishTutorial();  // it is about the first store, and elsewhere nothing could be bought during it
  TownStore::DriveTo(map);
}

void ChangeLEMap() {
  // The result isn't needed. The running event is asked for before anything is posted or loaded.
  RunningEvent();
  CheckThatWayIsFree();
  // Posted by hand before the scene is loaded, for those who put things away at these events.
  // DebugGridView, for one, destroys its lines at the first of them.
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  EventCenter::PostEvent<OnLeaveOverWorldEvent>();
  SceneLoader::Instance().LoadScene(LoadSceneType::LiveEvent, true);
}

// For what counts from the start of a store on.
void EnterAgain() {
  // DriveTo is called directly, because ChangeMap returns at once when it is given the current
  // store.
  SceneLoader::IsLiveEventLevel() ? ChangeLEMap() : TownStore::DriveTo(Saved::CurrentMap());
}

void UnlockAllStores() {
  for (const MapName map : StoreConfigTable::Instance().AvailableStores()) {
    // Only the save changes here. The town map is told afterwards, once for all stores.
    SaveDataManager::Instance().UnlockMap(map);
  }
  Needed(UIManager::Instance()).ShowUnlockTownMapUI();
}

// ---- what the current one has

void FillGoods() {
  engine::World::Visit<ResourceProcessor>([](ResourceProcessor& station) { station.FillFullProducedItem(); });
}

// Nobody who has bought all of a store finds it empty.
engine::PerRun<bool> isStockAwaited;
void StockNewStore() {
  // The exchange takes the flag down as it reads it, so only the first store that is set up after
  // UnlockAllNodes gets its goods. Any other start of a store passes by.
  if (std::exchange(*isStockAwaited, false)) FillGoods();
}
const framework::Hears<OnMapInitializedEvent, &StockNewStore> stocksNewStore;

// Writes each node that is still missing into the save as bought, then enters the store again. The
// stations are filled only once the new store reports that it is set up, through the flag
// isStockAwaited.
void UnlockAllNodes() {
  CheckThatGameHasStarted();
  SaveDataManager& save = SaveDataManager::Instance();
  for (const auto& node : MapUnlockConfigTable::Instance().DataList()) {
    // Nodes that were bought before are left out, or their counts would be raised a second time.
    // Those of type Store are never bought here.
    if (node->BuyItemType == BuyObjectType::Store || save.HasBought(node->NodeKey)) {
      continue;
    }
    save.AddPlayerProperties(node->NodeKey);
    // The save and StoreProgressManager each keep a count of their own, so both have to be raised
    // for every node that is added.
    save.IncrementUpgradeCounts(Saved::CurrentMap());
    StoreProgressManager::Instance().IncrementUnlockedNum(Saved::CurrentMap(),
                                                          node->BuyItemType == BuyObjectType::MartExpansion);
  }
  *isStockAwaited = true;
  // The flag has to be up before this, since the event that reads it comes from the store entered
  // here.
  EnterAgain();
}

void SkipTutorial() {
  // Tested before anything is saved, so a call that comes too early leaves the tutorial as it was.
  CheckThatGameHasStarted();
  FinishTutorial();
  EnterAgain();
}

void SendCar() {
  Needed(CarDeliveryManager::Instance()).SendCarDeliveryImmediate();
}
void FillOrder() {
  Needed(CarDeliveryManager::Instance()).DebugFillDeliveryNeeds();
}

// The way to the office for the commands below, so that each of them is refused with the same
// words in a store that has none.
HRSystemManager& Office() {
  HRSystemManager& office = HRSystemManager::Instance();
  if (!office.IsCurrStoreEnableHRSystem()) throw std::runtime_error("this store has no office");
  return office;
}
void HireNext() {
  // One worker for each call. When none is locked any more, nothing happens.
  if (const auto next = Office().GetNextLockedWorkerID()) Office().UnlockWorker(*next);
}
void TrainWorkers() {
  // The loop goes over a copy of the list, so it stays valid even if an upgrade changes the one
  // that the office holds.
  for (const auto& worker : std::vector(Office().WorkerData())) {
    if (!worker->IsUnlocked()) continue;
    // The level is counted here and not read again after each upgrade. A worker at level 3 of 10
    // gets 7 upgrades, for levels 3 to 9.
    for (int level = worker->CurrentLevel(); level < worker->TotalLevel(); ++level) {
      Office().UpgradeWorker(worker->ID());
    }
  }
}

// Moves the time of the last collection back by an hour, so that more time seems to have passed.
// Calls add up: three of them make three hours. This is done for every member of MapName, whether
// its store is open or not.
void AgeIdleIncome() {
  SaveDataManager& save = SaveDataManager::Instance();
  for (const auto& map : engine::EnumerationOf<MapName>().Members()) {
    const auto store = static_cast<MapName>(map.value);
    save.SetStoreIncomeCollectedTime(
        store, save.GetStoreIncomeCollectedTime(store) - engine::TimeSpan::FromHours(1));
  }
  SideMenu::Refresh();
}

void Reload() {
  CleanReloadManager::Instance().StartCleanReload();
}

// Only map takes an argument, so it alone gets a choice with a button beside it. The other rows
// are plain buttons.
const DebugSection stores{
    30,
    "Stores",
    {{"map", "Go to a store", &ChangeMap, {.now = &CurrentStore, .choices = &StoreNames}},
     {"event-map", "Go to the store of the live event", &ChangeLEMap},
     {"open-stores", "Open all stores", &UnlockAllStores},
     {"finish-store", "Buy all that this store sells", &UnlockAllNodes},
     {"skip-tutorial", "End the first steps", &SkipTutorial},
     {"fill-goods", "Fill all stations with goods", &FillGoods},
     {"send-car", "Send a car with an order", &SendCar},
     {"fill-order", "Bring all that the car wants", &FillOrder},
     {"hire", "Hire the next worker", &HireNext},
     {"train", "Train all workers to the end", &TrainWorkers},
     {"idle-hour", "Let stores earn for another hour", &AgeIdleIncome},
     {"reload", "Start all scenes anew", &Reload}}};

}  // namespace
}  // namespace game
