#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class MessageType {
  NoEnoughMoney = 0,
  BuyStarterPackSuccess = 1,
  BuyResourcePackSuccess = 2,
  BuyGemSuccess = 3,
  BuyRvTicketSuccess = 4,
  BuyEpicCatSuccess = 5,
  BuyLiveEventEmployeeHatSuccess = 6,
  PurchaseFailed = 7,
  RestoreFailed = 8,
  RvToggleInformation = 9,
  RestoreSucceed = 10,
  EmailAppRequired = 11,
  BuyBattlePassSuccess = 12,
  BuyNoAdsSuccess = 13,
  BuyEnergySuccess = 14,
};

}  // namespace game
