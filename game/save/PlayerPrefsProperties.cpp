#include "game/save/PlayerPrefsProperties.h"

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "framework/SaveDataHelper.h"
#include "framework/ServerTimeHelper.h"
#include "game/save/Collections.h"
#include "game/save/CurrentPlace.h"
#include "game/save/SaveEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::SaveDataHelper;
using framework::ServerTimeHelper;

engine::PerRun<MapName> currentMap([] { return MapName::None; });

}  // namespace

constinit const SavedKey* SavedKey::first = nullptr;

template <class T>
T SavedValue<T>::operator()() const {
  return SaveDataHelper::Instance().Get(key, makeDefault_ ? makeDefault_() : default_);
}
template <class T>
void SavedValue<T>::Set(const T& value) const {
  SaveDataHelper::Instance().Set(key, value);
}
template struct SavedProperties<PlayerPrefsProperties>;

// ---- values that do more than wait in the save

MapName CurrentMapValue::operator()() const {
  if (CurrentPlace::Get() == LoadSceneType::LiveEvent) return MapName::LiveEvent;
  if (*currentMap == MapName::None) *currentMap = SavedValue::operator()();
  return *currentMap;
}

void CurrentMapValue::Set(const MapName& map) const {
  if (*currentMap == MapName::None) *currentMap = SavedValue::operator()();
  if (map == *currentMap) return;
  SavedValue::Set(map);
  *currentMap = map;
  EventCenter::PostEvent(OnCurrentMapSetEvent{.Map = map});
  EventCenter::PostEvent<OnChangeMapEvent>();
}

std::string PlayerNameValue::operator()() const {
  std::string name = SavedValue::operator()();
  if (name.empty()) {
    name = engine::Format("Player{0:d4}", engine::Random::Shared().Range(0, 9999));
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
  SavedValue::Set(true);
  return true;
}

// ---- PlayerPrefsProperties

std::vector<std::string> PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS() {
  std::vector<std::string> keys;
  for (const SavedKey* value = SavedKey::First(); value; value = value->next) {
    if (value->file == SavedIn::OwnFile) keys.emplace_back(value->key);
  }
  std::ranges::sort(keys);
  return keys;
}

int PlayerPrefsProperties::GetStackLevel(const std::string& nodeKey) {
  return ValueOf(StackLevel(), nodeKey);
}
void PlayerPrefsProperties::SetStackLevel(const std::string& nodeKey, int level) {
  StackLevel.Change([&](auto& levels) { levels[nodeKey] = level; });
}
int PlayerPrefsProperties::GetSpeedLevel(const std::string& nodeKey) {
  return ValueOf(SpeedLevel(), nodeKey);
}
void PlayerPrefsProperties::SetSpeedLevel(const std::string& nodeKey, int level) {
  SpeedLevel.Change([&](auto& levels) { levels[nodeKey] = level; });
}

std::string PlayerPrefsProperties::GetStoreIncomeKey(MapName map) {
  return "StoreIncome" + engine::EnumText(map);
}
float PlayerPrefsProperties::GetStoreIncome(MapName map) {
  return SaveDataHelper::Instance().GetFloat(GetStoreIncomeKey(map), 0);
}
void PlayerPrefsProperties::SetStoreIncome(MapName map, float income) {
  SaveDataHelper::Instance().SetFloat(GetStoreIncomeKey(map), income);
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

engine::DateTime PlayerPrefsProperties::Today() {
  const ServerTimeHelper& server = ServerTimeHelper::Instance();
  return (server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::UtcNow()).Date();
}

bool PlayerPrefsProperties::IsCloudSaveUsual() {
  return GameConfigTable::BvCloudSaveDefaultValue() == 1;
}

}  // namespace game
