#include "game/wallet/StoreMoney.h"

#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/Constant.h"
#include "game/wallet/WalletEvents.h"

namespace game {

int StoreMoney::Amount() {
  return SceneLoader::IsLiveEventLevel() ? LiveEventManager::Instance().MoneyAmount()
                                         : SaveDataManager::Instance().CurrentMoney();
}

int StoreMoney::BillId() {
  return SceneLoader::IsLiveEventLevel() ? LiveEventManager::Instance().CurrentEventMoneyItemId()
                                         : Constant::MONEY_ITEM_ID;
}

void StoreMoney::Add(int amount) {
  if (SceneLoader::IsLiveEventLevel()) {
    LiveEventManager::Instance().ChangeMoneyAmount(amount, false, false);
  } else {
    SaveDataManager::Instance().ChangeMoneyAmount(amount);
  }
}

void StoreMoney::Show(int before) {
  framework::EventCenter::PostEvent(OnCurrencyUpdated{
      .initAmount = before,
      .targetAmount = Amount(),
      .IsNoAnim = true,
      .type = SceneLoader::IsLiveEventLevel() ? CurrencyType::LE_money : CurrencyType::Money});
}

}  // namespace game
