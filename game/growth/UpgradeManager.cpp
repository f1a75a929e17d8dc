/*
 * Keeps a set of parts for each upgrade type and hands out their sum as the multiplier. Initialize
 * decides which types have an entry; for the others reads give 1 and the setters change nothing.
 * Boosts, hats and outfits are written through SetPart, the season's part by SetSeasonalBuff.
 * Listeners learn of changes by events, which SetPart posts for worker speed alone, while
 * SetRvBuff posts those about a boost beginning or ending.
 */
#include "game/growth/UpgradeManager.h"

#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

using framework::EventCenter;

void UpgradeManager::Initialize() {
  for (const UpgradeType type :
       {UpgradeType::MOVE_MENT_SPEED, UpgradeType::MONEY_EARNED_FROM_SALES,
        UpgradeType::CUSTOMERS_LOOK_LARGE_AMOUNT, UpgradeType::WORKER_MOVEMENT_SPEED,
        UpgradeType::MACHINE_PRODUCTION_SPEED, UpgradeType::STORE_IDLE_INCOME, UpgradeType::EXTRA_CUSTOMER}) {
    // Starts again from a boost of 1 and nothing worn, so the total is 1.
    buffValueDict[type] = {};
  }
  // Saved in percent but added as a fraction: 10 becomes 0.1 and makes the total 1.1.
  buffValueDict[UpgradeType::MOVE_MENT_SPEED].seasonalBuff =
      SavedSeasonalBuff(BattlePassRewardType::MOVE_SPEED) / 100;
}

float UpgradeManager::SavedSeasonalBuff(BattlePassRewardType type) {
  if (!EnableFeatureTable::EnableBattlePass()) return 0;
  // Held in a local because the pointer from Find is still read after this line.
  const auto buffs = PlayerPrefsProperties::BattlePassSeasonalBuffs();
  const float* value = buffs.Find(type);
  return value ? *value : 0;
}

float UpgradeManager::GetUpgradeMultiplier(UpgradeType type) const {
  const BuffValue* buff = buffValueDict.Find(type);
  // A boost of 2 with 0.1 and 0.2 worn gives 2.3, not 2 * 1.1 * 1.2.
  return buff ? buff->TotalValue() : 1;
}

bool UpgradeManager::IsRvBoostActive(UpgradeType type) const {
  const BuffValue* buff = buffValueDict.Find(type);
  return buff && buff->IsRvBoostActive();
}

void UpgradeManager::SetRvBuff(RvBoosterType rvBoosterType, bool isEnable) {
  const auto boost = [&](UpgradeType type, float factor) {
    // Asked before SetRvBoost, after which the boost would already count as active. Switching on
    // again is therefore silent.
    if (isEnable && !IsRvBoostActive(type)) EventCenter::PostEvent<OnBoostActivatedEvent>();
    // Off means 1 and not 0, because this part is the base that the others are added to.
    SetRvBoost(type, isEnable ? factor : 1);
  };
  switch (rvBoosterType) {
    case RvBoosterType::MOVE_MENT_SPEED: {
      constexpr UpgradeType type = UpgradeType::MOVE_MENT_SPEED;
      // Has to be read before the boost is stored; the event waits until afterwards, so listeners
      // who ask find the new state.
      const bool isChange = isEnable != IsRvBoostActive(type);
      SetRvBoost(type, isEnable ? RvBoosterConfigTable::MovementSpeedMultiplier() : 1);
      EventCenter::PostEvent(OnHoverboardEvent{.IsRidden = isEnable});
      if (isChange) EventCenter::PostEvent(OnSpeedBoostUpdateEvent{.IsActive = isEnable});
      break;
    }
    case RvBoosterType::MONEY_EARNED_FROM_SALES:
      boost(UpgradeType::MONEY_EARNED_FROM_SALES, RvBoosterConfigTable::MoneyEarnedBoost());
      break;
    case RvBoosterType::WORKER_SPEED:
      boost(UpgradeType::WORKER_MOVEMENT_SPEED, RvBoosterConfigTable::WorkerSpeedBoost());
      break;
    case RvBoosterType::EXTRA_CUSTOMERS:
      boost(UpgradeType::EXTRA_CUSTOMER, RvBoosterConfigTable::ExtraCustomerBoost());
      if (!isEnable) EventCenter::PostEvent<OnCustomerBoostEnd>();
      break;
    default: break;
  }
}

void UpgradeManager::SetRvBoost(UpgradeType type, float value) {
  SetPart(&BuffValue::rvBoostMultiplier, type, value);
}

void UpgradeManager::SetHatBuff(float value, UpgradeType type) {
  if (EnableFeatureTable::EnableItemPerks()) MovePerk(&BuffValue::hatBuff, currentHatBuff, value, type);
}

void UpgradeManager::SetOutfitBuff(float value, UpgradeType type) {
  if (EnableFeatureTable::EnableItemPerks()) MovePerk(&BuffValue::outfitBuff, currentOutfitBuff, value, type);
}

void UpgradeManager::ResetHatBuff() {
  // INVALID has no entry, so this only takes the old perk away. It does so even when item perks
  // are disabled.
  MovePerk(&BuffValue::hatBuff, currentHatBuff, 0, UpgradeType::INVALID);
}

void UpgradeManager::MovePerk(float BuffValue::*perk, UpgradeType& current, float value, UpgradeType type) {
  // Cleared before the new value is set: going from 0.1 to 0.2 on the same type would otherwise
  // end at 0.
  SetPart(perk, current, 0);
  SetPart(perk, type, value);
  current = type;
}

void UpgradeManager::SetPart(float BuffValue::*part, UpgradeType type, float value) {
  BuffValue* buff = buffValueDict.Find(type);
  if (!buff) return;
  buff->*part = value;
  if (type == UpgradeType::WORKER_MOVEMENT_SPEED) SendUpdateEvent(type);
}

void UpgradeManager::SetSeasonalBuff(UpgradeType type, float value) {
  BuffValue* buff = buffValueDict.Find(type);
  if (!buff) return;
  // Stored as it comes, so a caller holding percent has to divide by 100 first.
  buff->seasonalBuff = value;
  SendUpdateEvent(type);
}

void UpgradeManager::SendUpdateEvent(UpgradeType type) {
  switch (type) {
    case UpgradeType::MONEY_EARNED_FROM_SALES: return EventCenter::PostEvent<UpdateIncomeEvent>();
    case UpgradeType::WORKER_MOVEMENT_SPEED: return EventCenter::PostEvent<UpdateWorkerBuffEvent>();
    case UpgradeType::EXTRA_CUSTOMER: return EventCenter::PostEvent<UpdateCustomerNumEvent>();
    case UpgradeType::PICK_UP_RANGE: return EventCenter::PostEvent<UpdatePickUpRangeEvent>();
    case UpgradeType::CAR_DELIVERY_MONEY: return EventCenter::PostEvent<UpdateCarDeliveryIncomeEvent>();
    default: return;
  }
}

}  // namespace game
