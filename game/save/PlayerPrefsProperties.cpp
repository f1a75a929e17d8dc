/*
 * Adds to plain saved values what some of them need on the way: a check, a made-up default or an
 * event. The map is read from the save once, then answered from memory for the rest of the run.
 * Map and names are stored before their events are posted, so a listener who reads them gets the
 * new value.
 */
#include "game/save/PlayerPrefsProperties.h"

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/Collections.h"
#include "game/save/CurrentPlace.h"
#include "game/save/SaveEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::ServerTimeHelper;

engine::PerRun<MapName> currentMap([] { return MapName::None; });

}  // namespace

// ---- values that do more than wait in the save

// Nobody can be in anything but a store.
MapName CurrentMapValue::Read() const {
  const MapName map = SavedValue::operator()();
  // A saved 57, or CustomStore itself, becomes the first map.
  return map >= MapName::Map1_FarmersMarket && map < MapName::CustomStore ? map : MapName::Map1_FarmersMarket;
}

MapName CurrentMapValue::operator()() const {
  // The remembered store is left alone, so it is the answer again after the event.
  if (CurrentPlace::Get() == LoadSceneType::LiveEvent) return MapName::LiveEvent;
  if (*currentMap == MapName::None) *currentMap = Read();
  return *currentMap;
}

void CurrentMapValue::Set(MapName map) const {
  // Without this, None would differ from whatever is set first, and setting the same map again
  // would be told as a change.
  if (*currentMap == MapName::None) *currentMap = Read();
  if (map == *currentMap) return;
  SavedValue::Set(map);
  *currentMap = map;
  // Goes first, so that the map's tables are read by the time OnChangeMapEvent is heard.
  EventCenter::PostEvent(OnCurrentMapSetEvent{.Map = map});
  EventCenter::PostEvent<OnChangeMapEvent>();
}

std::string PlayerNameValue::operator()() const {
  std::string name = SavedValue::operator()();
  if (name.empty()) {
    // A 7 gives "Player0007". The name is stored past this class's own Set, so reading it posts no
    // event.
    name = engine::Format("Player{0:d4}", engine::Random::Shared().Range(0, 10'000));
    SavedValue::Set(name);
  }
  return name;
}
void PlayerNameValue::Set(const std::string& name) const {
  SavedValue::Set(name.empty() ? "Player" : name);
  EventCenter::PostEvent<OnChangePlayerNameEvent>();
}

void TownNameValue::Set(const std::string& name) const {
  SavedValue::Set(name.empty() ? "Nanovale" : name);
  EventCenter::PostEvent<OnChangeTownNameEvent>();
}

bool HasIapValue::operator()() const {
  if (!PlayerPrefsProperties::HasNoAds()) return SavedValue::operator()();
  // Reading writes here: that is what keeps the answer true once HasNoAds is false again.
  SavedValue::Set(true);
  return true;
}

// ---- PlayerPrefsProperties

std::vector<std::string> PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS() {
  std::vector<std::string> keys;
  for (const SavedKey* value = SavedKey::FirstWithOwnFile(); value; value = value->next) {
    keys.emplace_back(value->key);
  }
  // The chain's order isn't one to rely on; sorted, the list is the same each time.
  std::ranges::sort(keys);
  return keys;
}

bool PlayerPrefsProperties::Logined() {
  const ServerTimeHelper& server = ServerTimeHelper::Instance();
  const engine::DateTime now =
      server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::LocalNow();
  return LastLoginDate() == now.Date();
}

bool PlayerPrefsProperties::IsBattlepassUnlocked() {
  return EnableFeatureTable::EnableBattlePass() && IsDailyQuestUnlocked();
}

bool PlayerPrefsProperties::IsCloudSaveUsual() {
  return GameConfigTable::BvCloudSaveDefaultValue() == 1;
}

}  // namespace game
