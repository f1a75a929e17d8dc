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

// Far beyond all that can be bought, and far from where sums of levels would overflow.
constexpr int kMostLevel = 10'000;

// Whatever the file says, the game gets values that it can count with, and lists as long as it expects them.
template <class T>
void MakeSound(T& /*value*/, const T& /*otherwise*/) {}

template <class E>
requires std::is_enum_v<E>
void MakeSound(E& value, const E& otherwise) {
  const auto& known = engine::EnumerationOf<E>().Members();
  const auto number = static_cast<int64_t>(value);
  if (std::ranges::find(known, number, &engine::Enumeration::Member::value) == known.end()) value = otherwise;
}

template <class T>
void MakeSound(std::vector<T>& list, const std::vector<T>& otherwise) {
  if (list.size() < otherwise.size()) list = otherwise;
  if constexpr (std::is_enum_v<T>) {
    for (T& item : list) MakeSound(item, T{});
  } else if constexpr (std::same_as<T, int>) {
    for (int& item : list) item = std::max(item, 0);
  }
}

// Goods, money and levels.
template <class K>
void MakeSound(engine::OrderedMap<K, int>& counts, const engine::OrderedMap<K, int>& /*otherwise*/) {
  for (auto& [key, count] : counts) count = std::max(count, 0);
}
template <class K>
void MakeSound(framework::SerializableDictionary<K, int>& counts,
               const framework::SerializableDictionary<K, int>& /*otherwise*/) {
  for (auto& [key, count] : counts) count = std::max(count, 0);
}

}  // namespace

constinit const SavedKey* SavedKey::first = nullptr;

template <class T>
T SavedValue<T>::operator()() const {
  const T otherwise = makeDefault_ ? makeDefault_() : default_;
  T value = SaveDataHelper::Instance().Get(key, otherwise);
  MakeSound(value, otherwise);
  return value;
}
template <class T>
void SavedValue<T>::Set(const T& value) const {
  SaveDataHelper::Instance().Set(key, value);
}
template struct SavedProperties<PlayerPrefsProperties>;

// ---- values that do more than wait in the save

// Nobody can be in anything but a store.
MapName CurrentMapValue::Read() const {
  const MapName map = SavedValue::operator()();
  return map >= MapName::Map1_FarmersMarket && map < MapName::CustomStore ? map : MapName::Map1_FarmersMarket;
}

MapName CurrentMapValue::operator()() const {
  if (CurrentPlace::Get() == LoadSceneType::LiveEvent) return MapName::LiveEvent;
  if (*currentMap == MapName::None) *currentMap = Read();
  return *currentMap;
}

void CurrentMapValue::Set(const MapName& map) const {
  if (*currentMap == MapName::None) *currentMap = Read();
  if (map == *currentMap) return;
  SavedValue::Set(map);
  *currentMap = map;
  EventCenter::PostEvent(OnCurrentMapSetEvent{.Map = map});
  EventCenter::PostEvent<OnChangeMapEvent>();
}

std::string PlayerNameValue::operator()() const {
  std::string name = SavedValue::operator()();
  if (name.empty()) {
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

int LevelValue::operator()() const {
  return std::clamp(SavedValue::operator()(), 0, kMostLevel);
}

int PlayerPrefsProperties::GetStackLevel(const std::string& nodeKey) {
  return std::min(ValueOf(StackLevel(), nodeKey), kMostLevel);
}
void PlayerPrefsProperties::SetStackLevel(const std::string& nodeKey, int level) {
  StackLevel.Change([&](auto& levels) { levels[nodeKey] = level; });
}
int PlayerPrefsProperties::GetSpeedLevel(const std::string& nodeKey) {
  return std::min(ValueOf(SpeedLevel(), nodeKey), kMostLevel);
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

bool PlayerPrefsProperties::HasStartMoney() {
  return static_cast<int>(StartMoneyPackPickedList().size()) >= kStartMoneyBills;
}

engine::DateTime PlayerPrefsProperties::Today() {
  const ServerTimeHelper& server = ServerTimeHelper::Instance();
  return (server.IsServerTimeSynced() ? server.ServerDateTime() : engine::Clock::UtcNow()).Date();
}

bool PlayerPrefsProperties::IsCloudSaveUsual() {
  return GameConfigTable::BvCloudSaveDefaultValue() == 1;
}

}  // namespace game
