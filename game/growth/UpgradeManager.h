#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Singleton.h"
#include "game/terms/BattlePassRewardType.h"
#include "game/terms/RvBoosterType.h"
#include "game/terms/UpgradeType.h"

namespace game {

// How many times better boosts, hats, outfits and the season make things. What they add is summed up.
class UpgradeManager : public framework::Singleton<UpgradeManager> {
 public:
  float GetUpgradeMultiplier(UpgradeType type) const;  // 1 for what nothing can improve
  bool IsRvBoostActive(UpgradeType type) const;

  // A boost begins or ends.
  void SetRvBuff(RvBoosterType rvBoosterType, bool isEnable);
  void SetRvBoost(UpgradeType type, float value);
  // What is worn helps with one thing at a time: 0.1 makes it a tenth better.
  void SetHatBuff(float value, UpgradeType type);
  void SetOutfitBuff(float value, UpgradeType type);
  void ResetHatBuff();
  void SetSeasonalBuff(UpgradeType type, float value);
  // What the season's rewards have brought so far.
  static float SavedSeasonalBuff(BattlePassRewardType type);
  // Tells whoever goes by it that it has changed.
  static void SendUpdateEvent(UpgradeType type);

 protected:
  void Initialize() override;

 private:
  struct BuffValue {
    float rvBoostMultiplier = 1;
    float hatBuff = 0;
    float outfitBuff = 0;
    float seasonalBuff = 0;

    float TotalValue() const { return rvBoostMultiplier + hatBuff + outfitBuff + seasonalBuff; }
    bool IsRvBoostActive() const { return rvBoostMultiplier > 1; }
  };

  void MovePerk(float BuffValue::*perk, UpgradeType& current, float value, UpgradeType type);
  void SetPart(float BuffValue::*part, UpgradeType type, float value);

  engine::OrderedMap<UpgradeType, BuffValue> buffValueDict;
  UpgradeType currentHatBuff = UpgradeType::INVALID;
  UpgradeType currentOutfitBuff = UpgradeType::INVALID;
};

}  // namespace game
