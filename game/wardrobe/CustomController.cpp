#include "game/wardrobe/CustomController.h"

#include "game/growth/UpgradeManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/HatLoader.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/OutfitLoader.h"

namespace game {
namespace {

constexpr int kNoHat = static_cast<int>(HatType::NoHat);

}  // namespace

engine::FieldList<CustomController> CustomController::Fields() {
  return engine::Fields<&CustomController::hatLoader, &CustomController::outfitLoader>();
}

void CustomController::InitOutfit(engine::Callback<> callback) const {
  const MainPlayerController* player = MainPlayerController::Instance();
  const auto putOnHat = [*this, callback] {
    SetHat(PlayerPrefsProperties::SelectedHatId(), callback, false);
  };
  SetOutFit(PlayerPrefsProperties::SelectedOutfitId(), {player, putOnHat}, false);
}

void CustomController::SetOutFit(int outfitId, engine::Callback<> callback, bool isPreView) const {
  const auto data = OutfitConfigTable::Instance().GetOutfitData(outfitId);
  MainPlayerController* player = MainPlayerController::Instance();
  if (!data || !player || !hatLoader || !outfitLoader) return;
  if (!isPreView) {
    SaveDataManager::Instance().EquipOutfit(outfitId);
    UpgradeManager::Instance().SetOutfitBuff(data->BuffValue, data->BuffType);
  }
  if (outfitLoader->IsWorn(outfitId)) return;
  hatLoader->Owner().SetParent(&player->Owner());  // so that it doesn't go with the head
  outfitLoader->SetOutfit(outfitId, {player, [hat = hatLoader, player, callback](CharacterOutFit* outfit) {
                                       if (outfit) player->WearOutfit(*outfit, *hat);
                                       callback();
                                     }});
}

void CustomController::SetHat(int id, engine::Callback<> callback, bool isPreView) const {
  if (!hatLoader) return;
  if (id == kNoHat) {
    PlayerPrefsProperties::SelectedHatId.Set(kNoHat);
    UpgradeManager::Instance().ResetHatBuff();
    return hatLoader->SetHat(kNoHat, std::move(callback));
  }
  const auto data = HatConfigTable::Instance().GetHatData(id);
  if (!data) return;
  if (!isPreView) {
    SaveDataManager::Instance().EquipHat(id);
    UpgradeManager::Instance().SetHatBuff(data->BuffValue, data->BuffType);
  }
  hatLoader->SetHat(id, std::move(callback));
}

}  // namespace game
