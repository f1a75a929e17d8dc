#include "game/town/OverWorldManager.h"

#include <algorithm>

#include "engine/scene/ReadAhead.h"
#include "framework/EventCenter.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/UIManager.h"
#include "game/progression/ProgressionProperties.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/town/CarController.h"
#include "game/town/StoreNode.h"

namespace game {
namespace {

const engine::Registered<OverWorldManager> registeredOverWorldManager;

bool IsStoreNew() {
  return PlayerPrefsProperties::UnlockingStore() != MapName::None;
}

}  // namespace

engine::FieldList<OverWorldManager> OverWorldManager::Fields() {
  return engine::Fields<&OverWorldManager::startPos, &OverWorldManager::storeNodeLists>();
}

void OverWorldManager::OnCreated() {
  MonoSingleton::OnCreated();
  for (int i = 0; i < StoreNum(); ++i) storeNodeLists[i]->StoreIndex = i;
}

void OverWorldManager::OnStart() {
  if (const StoreNode* home = Find(PlayerPrefsProperties::CurrentMap()))
    CurrStoreNodeIndex = home->StoreIndex;
  if (IsStoreNew()) PlayerPrefsProperties::UnlockingStore.Set(MapName::None);  // he sees it now
  framework::EventCenter::PostEvent<OnMapInitializedEvent>();
}

StoreNode* OverWorldManager::Find(MapName mapName) const {
  const auto found =
      std::ranges::find_if(storeNodeLists, [&](const auto& node) { return node->MapName == mapName; });
  return found == storeNodeLists.end() ? nullptr : found->Get();
}

MapName OverWorldManager::CurrentMap() const {
  return storeNodeLists[CurrStoreNodeIndex]->MapName;
}

MapName OverWorldManager::Page(int step) {
  CurrStoreNodeIndex = (CurrStoreNodeIndex + step + StoreNum()) % StoreNum();
  const engine::SceneObject* place = startPos.GetStartTransform(CurrentMap());
  if (CarController* car = CarController::Instance(); car && place) car->SetPosition(*place);
  return CurrentMap();
}

engine::SceneObject* OverWorldManager::GetStartTransform() const {
  return startPos.GetStartTransform(PlayerPrefsProperties::CurrentMap());
}

engine::SceneObject* OverWorldManager::GetStoreTransform(MapName mapName) const {
  const StoreNode* node = Find(mapName);
  return node ? &node->Owner() : nullptr;
}

void OverWorldManager::OnCarSetsOff() {
  UIManager* interface = UIManager::Instance();
  if (interface && !storeNodeLists[CurrStoreNodeIndex]->IsVisited()) interface->HideStorePopUp();
}

// ---- the way there

namespace {

bool IsTownOpen() {
  return !EnableFeatureTable::EnableTownMapAfterUnlockStore2() ||
         Contains(PlayerPrefsProperties::UnlockedMaps(), MapName::Map2_Bakery) || IsStoreNew();
}
// While the loading screen of the store is there, and not when he leaves.
void ReadTown() {
  engine::ReadAhead::NoteScene(SceneLoader::GetSceneName(LoadSceneType::Overworld));
}
const framework::Hears<OnSceneLoadedEvent, &ReadTown> readsTown;

void EnterTown(engine::Callback<> onShow, engine::Callback<>) {
  onShow();
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  SceneLoader::Instance().LoadScene(LoadSceneType::Overworld, true);
}
const MenuEntry townEntry{{.name = "Town",
                           .side = MenuButton::Side::Left,
                           .order = 10,
                           .isShown = &IsTownOpen,
                           .hasNews = &IsStoreNew,
                           .open = &EnterTown,
                           .logName = "enter_overworld_map",
                           .isMilestone = true}};

}  // namespace

}  // namespace game
