#include "game/wardrobe/CustomizeManager.h"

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

}  // namespace

void CustomizeManager::OnCreated() {
  MonoInstance::OnCreated();
  headItemMap.emplace("Head_");
  outfitItemMap.emplace("Outfit_");
  petItemMap.emplace("Pet_");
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

engine::IconRef CustomizeManager::GetHeadIconRef(int id) const {
  return IconOf(headItemMap, id);
}
engine::IconRef CustomizeManager::GetOutfitIconRef(int id) const {
  return IconOf(outfitItemMap, id);
}
engine::IconRef CustomizeManager::GetPetIconRef(int id) const {
  return IconOf(petItemMap, id);
}

}  // namespace game
