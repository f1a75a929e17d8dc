#include "game/liveevents/LiveEventTokenShopPopup.h"

#include "game/growth/CashReward.h"
#include "game/liveevents/LiveEventTokenShopItem.h"
#include "game/save/ServerNow.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/texts/TimeLeft.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

const engine::Registered<LiveEventTokenShopPopup> registeredLiveEventTokenShopPopup;

}  // namespace

engine::FieldList<LiveEventTokenShopPopup::ShopItemConfig> LiveEventTokenShopPopup::ShopItemConfig::Fields() {
  return engine::Fields<&ShopItemConfig::shopItem, &ShopItemConfig::itemType>();
}
engine::FieldList<LiveEventTokenShopPopup> LiveEventTokenShopPopup::Fields() {
  return LiveEventBasePopup::Fields() + engine::Fields<&LiveEventTokenShopPopup::remainTimeText,
                                                       &LiveEventTokenShopPopup::shopItemConfigs>();
}

void LiveEventTokenShopPopup::OnEnabled() {
  LiveEventBasePopup::OnEnabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::moneyUIs, false);
  if (const auto event = LiveEventManager::Instance().EventForAssets()) InitShopItems(*event);
  StartTask(UpdateRemainTime());
}

void LiveEventTokenShopPopup::OnDisabled() {
  LiveEventBasePopup::OnDisabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
}

void LiveEventTokenShopPopup::InitShopItems(const LiveEventData& event) {
  for (const ShopItemConfig& config : shopItemConfigs) {
    switch (config.itemType) {
      case LiveEventTokenShopItemType::Head:
        config.shopItem->Init({CustomizeType::Hat, event.headRewardId}, event.headCost);
        break;
      case LiveEventTokenShopItemType::Outfit:
        config.shopItem->Init({CustomizeType::Outfit, event.outfitRewardId}, event.outfitCost);
        break;
      case LiveEventTokenShopItemType::Money:
        config.shopItem->InitMoneyItem(event.moneyRewardCost, CashReward::Worth(event.moneyRewardAmount));
        break;
    }
  }
}

engine::FrameTask LiveEventTokenShopPopup::UpdateRemainTime() {
  const auto event = LiveEventManager::Instance().EventForAssets();
  while (event) {
    const engine::TimeSpan left = event->EndDate + engine::TimeSpan::FromDays(1) - ServerNow();
    if (left > engine::TimeSpan()) {
      TimeLeft::PutDays(*remainTimeText, left, "LiveEventRemainTime");
    }
    co_await engine::Seconds(1);
  }
}

}  // namespace game
