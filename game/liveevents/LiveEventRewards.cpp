#include "game/liveevents/LiveEventRewards.h"

#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/CashReward.h"
#include "game/liveevents/FinalRank.h"
#include "game/popups/PopupEvents.h"
#include "game/save/Purse.h"
#include "game/save/SaveTogether.h"
#include "game/services/Localytics.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/CustomizeItemData.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

using framework::EventCenter;
using framework::SaveDataHelper;

namespace {

constexpr const char* kItemId = "live_event_result";
constexpr const char* kLogSource = "idle_income_popup";

std::string PaidKey(const LiveEventData& event) {
  return event.EventSaveKey() + "_IsResultPopupShown";
}

LiveEventManager& Events() {
  return LiveEventManager::Instance();
}

// What he has already is paid in money. Gives its id, or -1 when he hasn't got it now.
int GiveItem(CustomizeType type, int id, int duplicateCash, int& money) {
  const WardrobeItem item{type, id};
  const auto data = id == -1 ? nullptr : item.Data();
  if (!data) return -1;
  if (item.IsOwned()) {
    money = AddWithin(0, money, CashReward::Worth(duplicateCash));
    return -1;
  }
  item.Give();
  Localytics::Log_UnlockCustomization(data->ItemName, id, item.LogType(), engine::EnumText(data->ItemRarity),
                                      kItemId, 0, 0, 0, 0, 0);
  return id;
}

// The bar waits until it flies in.
void Gain(CurrencyType type, int amount) {
  if (amount <= 0) return;
  EventCenter::PostEvent(OnDelayCurrencyUpdateAnim{.IsDelayAnim = true, .CurrencyType = type});
  Wallet::Of(type).Gain(amount);
  const bool isGem = type == CurrencyType::Gem;
  Localytics::Log_LTVIncome(IAPLoggingState::Success, isGem ? "gem" : "cash", kItemId, isGem ? 0 : amount,
                            isGem ? amount : 0, 0, 0, kLogSource);
}

}  // namespace

LiveEventManager::Event LiveEventRewards::FindUnpaid() {
  const LiveEventConfigTable& calendar = LiveEventConfigTable::Instance();
  LiveEventManager::Event last;
  for (const auto& event : calendar.DataList()) {
    const bool isUnpaid = calendar.IsDateAfterLiveEvent(*event) &&
                          LiveEventMoney(event->EventSaveKey()).LifeTimeAmount() > 0 &&
                          !SaveDataHelper::Instance().GetBool(PaidKey(*event), false);
    if (isUnpaid && (!last || event->StartDate > last->StartDate)) last = event;
  }
  return last;
}

bool LiveEventRewards::IsDue() const {
  return !isClaiming_ && Events().PreviousEventData() && FindUnpaid();
}

void LiveEventRewards::Claim() {
  const LiveEventManager::Event event = FindUnpaid();
  if (!event) return;
  isClaiming_ = true;
  FinalRank::Download(
      *event, {this, [this, event](int rank) { OnRank(event, rank); }, [this] { isClaiming_ = false; }});
}

void LiveEventRewards::OnRank(const LiveEventManager::Event& event, int rank) {
  isClaiming_ = false;
  LiveEventResult result;
  SaveTogether([&] {
    SaveDataHelper::Instance().SetBool(PaidKey(*event), true);
    result = Pay(*event, rank);
  });
  Events().ShowResult(event->EventName, result);
}

LiveEventResult LiveEventRewards::Pay(const LiveEventData& event, int rank) {
  LiveEventResult result{.rank = rank, .outfitId = -1, .headId = -1};
  if (rank == FinalRank::kNone) return result;
  result.outfitId = GiveItem(CustomizeType::Outfit, event.GetOutfitRewardIdByRank(rank),
                             GameConfigTable::LiveEventDuplicateRewardOutfitCash(), result.moneyReward);
  result.headId = GiveItem(CustomizeType::Hat, event.GetHeadRewardIdByRank(rank),
                           GameConfigTable::LiveEventDuplicateRewardHeadCash(), result.moneyReward);
  result.gemReward = event.GetGemReward(rank);
  Gain(CurrencyType::Gem, result.gemReward);
  Gain(CurrencyType::Money, result.moneyReward);
  return result;
}

}  // namespace game
