#include "game/store/player/CustomController.h"

#include "engine/scene/Facts.h"
#include "game/growth/UpgradeManager.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/store/player/MainPlayerController.h"
#include "game/terms/OutfitType.h"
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
  if (!player || !hatLoader || !outfitLoader) return;
  engine::Facts::Add("hat", *player, [hat = hatLoader] {
    return engine::EnumText(static_cast<HatType>(hat ? hat->WornId() : kNoHat));
  });
  engine::Facts::Add("outfit", *player, [outfit = outfitLoader] {
    return engine::EnumText(static_cast<OutfitType>(outfit ? outfit->WornId() : -1));
  });
  // Something that the game doesn't have any more leaves nobody naked.
  const int hat = PlayerPrefsProperties::SelectedHatId();
  const int outfit = PlayerPrefsProperties::SelectedOutfitId();
  const auto putOnHat = [*this, callback, hat] {
    SetHat(HatConfigTable::Instance().GetHatData(hat) ? hat : kNoHat, callback, false);
  };
  SetOutFit(OutfitConfigTable::Instance().GetOutfitData(outfit) ? outfit : 0, {player, putOnHat}, false);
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
    if (!isPreView) {
      PlayerPrefsProperties::SelectedHatId.Set(kNoHat);
      UpgradeManager::Instance().ResetHatBuff();
    }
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
