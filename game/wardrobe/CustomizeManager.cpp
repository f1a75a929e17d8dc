/*
 * Keeps three maps of items, for heads, outfits and pets, and answers for an id with its model or
 * icon, or with an empty reference when the map doesn't know it. OnCreated makes the maps and the
 * other methods use them without a check, so it has to run first. OnStart then has the maps look
 * for items of live events, and again whenever the outfit or pet data change. The config tables
 * add the rarity by which ids are ordered.
 */
#include "game/wardrobe/CustomizeManager.h"

#include <algorithm>

#include "framework/EventCenter.h"
#include "game/save/SaveEvents.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

const engine::Registered<CustomizeManager> registeredCustomizeManager;

template <class T>
engine::TemplateRef ModelOf(const std::optional<GameItemMap<T>>& items, int id) {
  const auto item = items->TryGetValue(id);
  return item ? item->ModelRef() : engine::TemplateRef();
}

template <class T>
engine::IconRef IconOf(const std::optional<GameItemMap<T>>& items, int id) {
  const auto item = items->TryGetValue(id);
  return item ? item->IconRef() : engine::IconRef();
}

// What no row describes isn't offered, such as the player's own hair.
template <class Table, class T>
std::vector<int> RarestFirst(const std::optional<GameItemMap<T>>& items) {
  const Table& table = Table::Instance();
  std::vector<int> ids = items->ItemList();
  // Ids without a row have to go before the sort, which dereferences what Find returns. The sort
  // is stable and ascending, so smaller ItemRarity values come first and ids of equal rarity keep
  // the order of ItemList.
  std::erase_if(ids, [&table](int id) { return !table.Find(id); });
  std::ranges::stable_sort(ids, {}, [&table](int id) { return table.Find(id)->ItemRarity; });
  return ids;
}

}  // namespace

// A store that is opened by itself brings its own; the game's outlives them all.
void CustomizeManager::OnCreated() {
  if (!Instance()) MonoInstance::OnCreated();
  headItemMap.emplace("Head_");
  outfitItemMap.emplace("Outfit_");
  petItemMap.emplace("Pet_");
}

void CustomizeManager::OnStart() {
  framework::EventCenter::RegisterEvent<OnOutfitDataUpdated, &CustomizeManager::CheckRemoteSkins>(this);
  framework::EventCenter::RegisterEvent<OnPetDataUpdated, &CustomizeManager::CheckRemotePets>(this);
  // The tables may have been read before the events were registered, so both checks also run once
  // right away.
  CheckRemoteSkins();
  CheckRemotePets();
}

// Outfits are looked for only once the hats' check has called back. This component may be gone by
// then, so the callback holds a Ref and tests it before it touches a map.
void CustomizeManager::CheckRemoteSkins() {
  const engine::Ref<CustomizeManager> self(this);
  headItemMap->CheckRemoteItems(HatConfigTable::Instance().GetAvailableRemoteItems(), [self] {
    if (self) self->outfitItemMap->CheckRemoteItems(OutfitConfigTable::Instance().GetAvailableRemoteItems());
  });
}
void CustomizeManager::CheckRemotePets() {
  petItemMap->CheckRemoteItems(PetConfigTable::Instance().GetAvailableRemoteItems());
}

engine::TemplateRef CustomizeManager::GetHeadModelRef(int id) const {
  return ModelOf(headItemMap, id);
}
engine::TemplateRef CustomizeManager::GetOutfitModelRef(int id) const {
  return ModelOf(outfitItemMap, id);
}
engine::TemplateRef CustomizeManager::GetPetModelRef(int id) const {
  return ModelOf(petItemMap, id);
}

engine::TemplateRef CustomizeManager::GetPetPreviewModelRef(int id) const {
  const auto pet = petItemMap->TryGetValue(id);
  return pet ? pet->WardrobeModelRef() : engine::TemplateRef();
}

engine::IconRef CustomizeManager::GetHeadIconRef(int id) const {
  return IconOf(headItemMap, id);
}
engine::IconRef CustomizeManager::GetOutfitIconRef(int id) const {
  return IconOf(outfitItemMap, id);
}
engine::IconRef CustomizeManager::GetPetIconRef(int id) const {
  return IconOf(petItemMap, id);
}

std::vector<int> CustomizeManager::GetHeadRarityOrder() const {
  return RarestFirst<HatConfigTable>(headItemMap);
}
std::vector<int> CustomizeManager::GetOutfitRarityOrder() const {
  return RarestFirst<OutfitConfigTable>(outfitItemMap);
}
std::vector<int> CustomizeManager::GetPetRarityOrder() const {
  return RarestFirst<PetConfigTable>(petItemMap);
}

}  // namespace game
