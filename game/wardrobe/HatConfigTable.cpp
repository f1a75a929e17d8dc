/*
 * Orders the hats by ascending ItemRarity, takes the owned ones from the save, and announces the
 * table's first reading.
 */
#include "game/wardrobe/HatConfigTable.h"

#include "game/save/SaveDataManager.h"

namespace game {

std::vector<int> HatConfigTable::GetRarityOrder() const {
  std::vector<int> ids;
  for (const auto& [id, row] : DataMap()) ids.push_back(id);
  std::ranges::stable_sort(ids, {}, [this](int id) { return GetHatData(id)->ItemRarity; });
  return ids;
}

const engine::OrderedMap<int, bool>& HatConfigTable::Owned() {
  return SaveDataManager::Instance().UnlockedHeadIds();
}

void HatConfigTable::OnParsed() {
  // IsInit turns true in the base's OnParsed, so this test has to come first.
  if (!IsInit()) framework::EventCenter::PostEvent<OnHatConfigInitEvent>();
  CustomizeTable::OnParsed();
}

}  // namespace game
