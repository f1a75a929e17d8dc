#include "game/pass/BattlepassBoxReward.h"

#include <cmath>

#include "game/gacha/GachaData.h"
#include "game/gacha/PetBoxConfig.h"
#include "game/gacha/WardrobeBoxConfig.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/HatConfigTable.h"
#include "game/wardrobe/OutfitConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

CurrencyType CurrencyOf(RewardType type) {
  switch (type) {
    case RewardType::Money: return CurrencyType::Money;
    case RewardType::Gem: return CurrencyType::Gem;
    case RewardType::RvTicket: return CurrencyType::RvTicket;
    case RewardType::NanoToken: return CurrencyType::NanoToken;
    default: return CurrencyType::Invalid;
  }
}

std::shared_ptr<const CustomizeItemData> Find(const GachaData& item) {
  switch (item.ItemType) {
    case RewardType::Hat: return HatConfigTable::Instance().GetHatData(item.Value);
    case RewardType::Outfit: return OutfitConfigTable::Instance().GetOutfitData(item.Value);
    case RewardType::Pet: return PetConfigTable::Instance().GetPetData(item.Value);
    default: return nullptr;
  }
}

bool IsOwned(const GachaData& item) {
  const SaveDataManager& player = SaveDataManager::Instance();
  switch (item.ItemType) {
    case RewardType::Hat: {
      const bool* isOwned = player.UnlockedHeadIds.Find(item.Value);
      return isOwned && *isOwned;
    }
    case RewardType::Outfit: return player.UnlockedOutfitIds.Contains(item.Value);
    default: return player.UnlockedPetIds.Contains(item.Value);
  }
}

void Unlock(const GachaData& item) {
  SaveDataManager& player = SaveDataManager::Instance();
  switch (item.ItemType) {
    case RewardType::Hat: return player.UnlockNewHat(item.Value, true);
    case RewardType::Outfit: return player.UnlockOutfit(item.Value);
    default: return player.UnlockPet(item.Value, false);
  }
}

// False for what he owns already.
bool GiveItem(const GachaData& item) {
  if (const CurrencyType currency = CurrencyOf(item.ItemType); currency != CurrencyType::Invalid) {
    Wallet::Of(currency).Gain(item.Value);
    return true;
  }
  const auto known = Find(item);
  if (!known) return false;
  if (!IsOwned(item)) {
    Unlock(item);
    return true;
  }
  const float tokens = static_cast<float>(known->GemValue) * GameConfigTable::NanoTokenConvertRatio();
  Wallet::Of(CurrencyType::NanoToken).Keep(static_cast<int>(std::lrint(tokens)));
  return false;
}

}  // namespace

BattlepassBoxReward BattlepassBoxReward::Give(GachaBoxType box, std::shared_ptr<const GachaData> item) {
  const bool isNew = GiveItem(*item);
  return {.boxType = box, .rewardData = std::move(item), .isDuplicated = !isNew};
}

std::vector<BattlepassBoxReward> BattlepassBoxReward::Open(GachaBoxType box, int num) {
  std::vector<BattlepassBoxReward> rewards;
  for (int i = 0; i < num; ++i) {
    const auto item = box == GachaBoxType::PetBox ? PetBoxConfig::Instance().GetRollItemData()
                                                  : WardrobeBoxConfig::Instance().GetRollItemData();
    if (item) rewards.push_back(Give(box, item));
  }
  return rewards;
}

}  // namespace game
