/*
 * Carries values between the save store and the game. Reads go through Read, which asks the store
 * with the default at hand and lets the MakeSound overload for that type repair the result.
 * Trivially copyable values are read at each call; the others stay in memory and are read again
 * when SaveEpoch shows another save or an undone write. The explicit instantiations at the end are
 * what other files link against, so a new type of value needs a line there.
 */
#include "game/save/SavedValue.h"

#include "engine/base/Enumeration.h"
#include "framework/SaveDataHelper.h"
#include "game/terms/BattlePassRewardType.h"
#include "game/terms/DailyQuestType.h"
#include "game/terms/Difficulty.h"
#include "game/terms/HatType.h"
#include "game/terms/MapName.h"
#include "game/terms/NanoTokenShopItemType.h"
#include "game/terms/OutfitType.h"
#include "game/terms/PetTypes.h"
#include "game/terms/ResourceType.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {
namespace {

using framework::SaveDataHelper;
using framework::SaveEpoch;

// Whatever the file says, the game gets values that it can count with, and lists as long as it expects them.
template <class T>
void MakeSound(T& /*value*/, const T& /*otherwise*/) {}

// A number that is no member of the enumeration gives way to the default.
template <class E>
requires std::is_enum_v<E>
void MakeSound(E& value, const E& otherwise) {
  const auto& known = engine::EnumerationOf<E>().Members();
  const auto number = static_cast<int64_t>(value);
  if (std::ranges::find(known, number, &engine::Enumeration::Member::value) == known.end()) value = otherwise;
}

// A list shorter than its default is replaced whole, not filled up: with six zeros as default, a
// saved {4, 2} is read as six zeros. A longer list keeps its length.
template <class T>
void MakeSound(std::vector<T>& list, const std::vector<T>& otherwise) {
  if (list.size() < otherwise.size()) list = otherwise;
  if constexpr (std::is_enum_v<T>) {
    // An unknown item becomes T{}, whatever the default list has in that place.
    for (T& item : list) MakeSound(item, T{});
  } else if constexpr (std::same_as<T, int>) {
    for (int& item : list) item = std::max(item, 0);
  }
}

// Goods, money and levels.
template <class K>
void MakeSound(engine::OrderedMap<K, int>& counts, const engine::OrderedMap<K, int>& /*otherwise*/) {
  // Maps to bool, float or int64_t match neither this overload nor the next and come through as
  // saved. So does a plain int, which may therefore be negative.
  for (auto& [key, count] : counts) count = std::max(count, 0);
}
template <class K>
void MakeSound(framework::SerializableDictionary<K, int>& counts,
               const framework::SerializableDictionary<K, int>& /*otherwise*/) {
  for (auto& [key, count] : counts) count = std::max(count, 0);
}

template <class T>
T Read(std::string_view key, const T& otherwise) {
  T value = SaveDataHelper::Instance().Get(key, otherwise);
  MakeSound(value, otherwise);
  return value;
}

}  // namespace

// Has its value before any constructor runs at startup. Keys in other files link themselves in
// while they are constructed, and a later initialization here would drop them.
constinit const SavedKey* SavedKey::first = nullptr;

template <class T>
T SavedValue<T>::operator()() const {
  return Read(key, makeDefault_ ? makeDefault_() : default_);
}
template <class T>
void SavedValue<T>::Set(T value) const {
  SaveDataHelper::Instance().Set(key, value);
}

template <class T>
requires(!std::is_trivially_copyable_v<T>) T& SavedValue<T>::Kept() const {
  const SaveEpoch& now = SaveEpoch::Now();
  // After ChangeUnsaved the kept value outlives an undone write, since reading it again would lose
  // what the store never had. Another save replaces it all the same.
  const bool isUndone = readIn_.undone != now.undone && !isAhead_;
  if (readIn_.save == now.save && !isUndone) return *kept_;
  // Allocated once and afterwards only assigned to, so a reference given out earlier stays valid
  // and shows the new content.
  if (!kept_) kept_ = new T();
  *kept_ = Read(key, Default());
  readIn_ = now;
  isAhead_ = false;
  return *kept_;
}
template <class T>
requires(!std::is_trivially_copyable_v<T>) void SavedValue<T>::Set(const T& value) const {
  SaveDataHelper::Instance().Set(key, value);
  if (!kept_) kept_ = new T();
  // Change passes the kept value itself, which needs no copy.
  if (kept_ != &value) *kept_ = value;
  // The store has the value as it was given; the kept one is repaired just as reading it back
  // would do.
  MakeSound(*kept_, Default());
  // Being ahead belongs to the save in which it came about and doesn't carry over to another.
  if (readIn_.save != SaveEpoch::Now().save) isAhead_ = false;
  readIn_ = SaveEpoch::Now();
}
template <class T>
requires(!std::is_trivially_copyable_v<T>) void SavedValue<T>::Save() const {
  // Asks Kept rather than taking kept_, so that after a change of save the old one's content isn't
  // written into the new one.
  SaveDataHelper::Instance().Set(key, Kept());
}

// ---- the types that values have

template <class K, class V>
using Dictionary = engine::OrderedMap<K, V>;
using framework::SerializableDictionary;

template class SavedValue<bool>;
template class SavedValue<int>;
template class SavedValue<float>;
template class SavedValue<engine::DateTime>;
template class SavedValue<MapName>;
template class SavedValue<PetTypes>;
template class SavedValue<ResourceType>;
template class SavedValue<TutorialGuideStep>;

template class SavedValue<std::string>;
template class SavedValue<std::vector<bool>>;
template class SavedValue<std::vector<int>>;
template class SavedValue<std::vector<std::string>>;
template class SavedValue<std::vector<DailyQuestType>>;
template class SavedValue<std::vector<Difficulty>>;
template class SavedValue<std::vector<HatType>>;
template class SavedValue<std::vector<MapName>>;
template class SavedValue<std::vector<NanoTokenShopItemType>>;
template class SavedValue<std::vector<OutfitType>>;
template class SavedValue<std::vector<PetTypes>>;

template class SavedValue<Dictionary<int, bool>>;
template class SavedValue<Dictionary<int, int64_t>>;
template class SavedValue<Dictionary<std::string, int>>;
template class SavedValue<SerializableDictionary<std::string, int>>;
template class SavedValue<SerializableDictionary<std::string, int64_t>>;
template class SavedValue<SerializableDictionary<BattlePassRewardType, float>>;
template class SavedValue<SerializableDictionary<HatType, bool>>;
template class SavedValue<SerializableDictionary<MapName, bool>>;
template class SavedValue<SerializableDictionary<MapName, int>>;
template class SavedValue<SerializableDictionary<OutfitType, bool>>;
template class SavedValue<SerializableDictionary<PetTypes, bool>>;

}  // namespace game
