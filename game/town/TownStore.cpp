/*
 * Answers questions about a store, such as whether it is open and what it is called, and takes the
 * player into one. Enter records where he comes from and where he goes before it loads the scene,
 * and DriveTo does the same after posting that the overworld is entered. ShowChange refreshes a
 * store in those of its views that exist at the time.
 */
#include "game/town/TownStore.h"

#include "engine/base/Enumeration.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/FirebaseHelper.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/town/OverWorldManager.h"
#include "game/town/StoreNode.h"
#include "game/town/StorePopUp.h"
#include "game/town/TownMapManager.h"

namespace game {

bool TownStore::IsOpen(MapName map) {
  return map == MapName::Map1_FarmersMarket || SaveDataManager::Instance().IsStoreUnlock(map);
}

// The stores' numbers leave one out, which isn't in the town.
MapName TownStore::Before(MapName map) {
  // One less would name the number that is left out, so this store steps back over it.
  if (map == MapName::Map7_CandyStore) return MapName::Map5_ArtsAndCrafts;
  return static_cast<MapName>(static_cast<int>(map) - 1);
}

std::string TownStore::Name(MapName map) {
  const auto store = StoreConfigTable::Instance().TryGetStoreData(map);
  return store ? LocalizationHelperBase::GetText(store->StoreName) : "";
}

std::string TownStore::Title(MapName map) {
  // Below the gap the number shown is one above the value, so 1 gives "2. ". From Map7_CandyStore
  // on the number left out makes up for that, and the value is shown as it is.
  const int number = static_cast<int>(map) + (map < MapName::Map7_CandyStore ? 1 : 0);
  return std::to_string(number) + ". " + Name(map);
}

void TownStore::Enter(MapName map) {
  framework::EventCenter::PostEvent<OnLeaveOverWorldEvent>();
  // Has to be read before CurrentMap is set below, or the new store would be kept as the previous
  // one.
  SaveDataManager::Instance().PreviousMap = PlayerPrefsProperties::CurrentMap();
  PlayerPrefsProperties::CurrentMap.Set(map);
  FirebaseHelper::Instance().LogEvent("enter_" + engine::EnumText(map));
  // Loads by CurrentMap, which must therefore be set by now.
  SceneLoader::Instance().LoadScene(LoadSceneType::CurrentMap, true);
}

void TownStore::DriveTo(MapName map) {
  // Enter posts the leaving, so this gives it an entering to go with.
  framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
  Enter(map);
}

void TownStore::ShowChange(MapName map) {
  const auto* streets = OverWorldManager::Instance();
  // Null without the streets, and a null place is passed over below.
  const engine::SceneObject* place = streets ? streets->GetStoreTransform(map) : nullptr;
  if (place) place->Find<StoreNode>()->ShowProgress();
  if (auto* town = TownMapManager::Instance()) town->OnRemodelComplete();
  if (auto* page = StorePopUp::Instance()) page->RefreshPopupWithNoAnim(map);
}

}  // namespace game
