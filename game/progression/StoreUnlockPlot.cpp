#include "game/progression/StoreUnlockPlot.h"

#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/growth/StoreConfigTable.h"
#include "game/progression/IWayOut.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/services/TenjinHelper.h"
#include "game/store/building/InGameDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/TenjinLogConfigTable.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<StoreUnlockPlot> registeredStoreUnlockPlot;

}  // namespace

engine::FieldList<StoreUnlockPlot> StoreUnlockPlot::Fields() {
  return UnlockPlot::Fields() +
         engine::Fields<&StoreUnlockPlot::storeUnlockHeaderText, &StoreUnlockPlot::storeIcon>();
}

void StoreUnlockPlot::Init(const std::string& key, bool isInit) {
  storeUnlocking = UnlockManager::GetNextMap();
  UnlockPlot::Init(key, isInit);
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  if (!catalogue || !storeIcon) return;
  storeIcon->Owner().SetActive(storeUnlocking != MapName::None);
  storeIcon->Show(catalogue->GetStoreImage(storeUnlocking));
}

std::string StoreUnlockPlot::DisplayName() const {
  const auto store = StoreConfigTable::Instance().TryGetStoreData(storeUnlocking);
  return store ? LocalizationHelperBase::GetText(store->StoreName) : "";
}

void StoreUnlockPlot::UpdateHeaderText() {
  if (storeUnlockHeaderText) storeUnlockHeaderText->Text = DisplayName();
}

void StoreUnlockPlot::StartPayByMoney() {
  if (payMoneyCountDownFrameTask) return;
  Expenses().Log(IAPLoggingState::Attempt, CurrencyType::Money, UnlockPrice);
  StartTask(payMoneyCountDownFrameTask, PayAtOnce());
}

engine::FrameTask StoreUnlockPlot::PayAtOnce() {
  const Wallet money = Wallet::Of(CurrencyType::Money);
  do {
    if (!money.Has(UnlockPrice)) {
      LackMoney();
      co_await engine::Until([this] { return Wallet::Of(CurrencyType::Money).Has(UnlockPrice); });
      View().NoEnoughMoneyCondition(false);
    }
    co_await View().FillUp(AdConfigTable::RvUnlockCountDownSecond());
  } while (!money.TrySpend(UnlockPrice));
  IsPaid = true;
  Expenses().LogPurchase(CurrencyType::Money, UnlockPrice);
  BuyAtOnce();
}

void StoreUnlockPlot::LackMoney() {
  Expenses().Log(IAPLoggingState::Fail, CurrencyType::Money, UnlockPrice, "insufficient_balance");
  framework::EventCenter::PostEvent<OnInsufficientCashEvent>();
  View().ShowFill(0);
  View().NoEnoughMoneyCondition(true);
}

void StoreUnlockPlot::EndPayByMoney() {
  StopTask(payMoneyCountDownFrameTask);
  if (!IsPaid) {
    Expenses().Log(IAPLoggingState::Fail, CurrencyType::Money, UnlockPrice, "exit_plot");
    View().ShowFill(0);
  }
  View().NoEnoughMoneyCondition(false);
}

void StoreUnlockPlot::SavePurchase() {
  UnlockPlot::SavePurchase();
  SaveDataManager::Instance().UnlockMap(storeUnlocking);
}

void StoreUnlockPlot::UnlockByMeetRequirement() {
  UnlockPlot::UnlockByMeetRequirement();
  Localytics::Log_UnlockStore(storeUnlocking, UnlockPrice);
  const TenjinLogConfigTable& attribution = TenjinLogConfigTable::Instance();
  if (storeUnlocking == MapName::Map2_Bakery && attribution.EnableLogUnlockSecondStore) {
    TenjinHelper::LogEvent("unlock_store_2");
  }
  if (storeUnlocking == MapName::Map3_ClothingShop && attribution.EnableLogUnlockThirdStore) {
    TenjinHelper::LogEvent("unlock_store_3");
  }
  IWayOut* exit = IWayOut::Current();
  if (!EnableFeatureTable::EnableStoreUnlockPlot() || !exit) return;
  exit->Celebrate(storeUnlocking);
}

}  // namespace game
