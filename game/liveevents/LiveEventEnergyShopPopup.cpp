/*
 * Sells the event's energy in two ways, for a video or for real money. OnEnabled fills the labels
 * and starts a loop that swaps the video button for a countdown and back. A click starts a
 * payment; the energy itself is handed out by free functions that use no member of the popup and
 * go through LiveEventManager::KeepEnergy. isPaying_ is held from a click on the video button
 * until that payment reports back.
 */
#include "game/liveevents/LiveEventEnergyShopPopup.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/ads/RvPurchase.h"
#include "game/liveevents/EnergyIapTable.h"
#include "game/liveevents/LiveEventEnergy.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/services/Localytics.h"
#include "game/shop/IAPManager.h"
#include "game/shop/ShopEvents.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;
const engine::Registered<LiveEventEnergyShopPopup> registeredLiveEventEnergyShopPopup;

constexpr const char* kSource = "energy_shop_popup";
constexpr const char* kItemId = "energy_shop_reward";

// The event may have ended while it ran.
void GiveForVideo() {
  // With no event running, KeepEnergy saves the amount, and the next StartEvent pays it out.
  LiveEventManager::Instance().KeepEnergy(GameConfigTable::LiveEventEnergyRvRewardAmount());
  LiveEventEnergy::OnVideoRewarded();
}

void LogVideo(IAPLoggingState state, const std::string& error) {
  // Reads the same config value as GiveForVideo, so the logged amount follows the granted one.
  Localytics::Log_LTVIncome(state, RewardType::Energy, kItemId, CurrencyType::Energy,
                            GameConfigTable::LiveEventEnergyRvRewardAmount(), kSource, error);
}

// ---- what is sold

std::vector<Product> AllEnergy() {
  // Holds one product or none: without table data the list is empty, and front() must not be
  // called on it.
  const auto pack = EnergyIapTable::Instance().Data();
  if (!pack) return {};
  return {
      {.id = pack->productId, .kind = "energy", .energy = pack->rewardAmount, .price = pack->iapDefaultText}};
}

// Packs that were promised by an earlier version don't say how much they hold.
void GiveEnergy(const Product& pack) {
  // The fallback is the amount of a default-made record, not of the loaded table, so it also works
  // when the table has no data.
  LiveEventManager::Instance().KeepEnergy(pack.energy > 0 ? pack.energy : EnergyIapData().rewardAmount);
}

void TellOfEnergy() {
  EventCenter::PostEvent(OnBuyEnergyEvent{.iapState = IapState::Completed});
}

// The name equals the kind that AllEnergy gives its product; change both together.
const ProductKind energyKind{
    {.name = "energy", .isUsedUp = true, .all = &AllEnergy, .grant = &GiveEnergy, .announce = &TellOfEnergy}};

}  // namespace

engine::FieldList<LiveEventEnergyShopPopup> LiveEventEnergyShopPopup::Fields() {
  using Popup = LiveEventEnergyShopPopup;
  return LiveEventBasePopup::Fields() +
         engine::Fields<&Popup::rvBtn, &Popup::rvWaitingBtn, &Popup::timerText, &Popup::rvAmountText,
                        &Popup::iapAmountText, &Popup::iapPriceText>();
}
engine::HandlerList LiveEventEnergyShopPopup::Handlers() {
  return LiveEventBasePopup::Handlers() + engine::Handlers<&LiveEventEnergyShopPopup::OnRvBtnClick,
                                                           &LiveEventEnergyShopPopup::OnIapBtnClick>();
}

void LiveEventEnergyShopPopup::OnEnabled() {
  LiveEventBasePopup::OnEnabled();
  rvAmountText->Text = engine::Format("+{0}", GameConfigTable::LiveEventEnergyRvRewardAmount());
  // Without table data both labels keep the text they had. With it, AllEnergy has one product, so
  // front() is valid.
  if (const auto pack = EnergyIapTable::Instance().Data()) {
    iapAmountText->Text = engine::Format("+{0}", pack->rewardAmount);
    iapPriceText->Text = AllEnergy().front().PriceText();
  }
  // Switches the buttons as soon as a video is rewarded, not up to a second later with the loop.
  EventCenter::RegisterEvent<OnEnergyRvRewarded, &LiveEventEnergyShopPopup::UpdateRVBtn>(this);
  StartTask(C_UIUpdate());
}

engine::FrameTask LiveEventEnergyShopPopup::C_UIUpdate() {
  while (true) {
    UpdateRVBtn();
    co_await engine::Seconds(1);
  }
}

void LiveEventEnergyShopPopup::UpdateRVBtn() {
  const engine::TimeSpan left = LiveEventEnergy::TimeUntilNextVideo();
  // At exactly zero the video is on offer again, by the same test as in OnRvBtnClick.
  const bool isWaiting = left > engine::TimeSpan();
  rvBtn->SetActive(!isWaiting);
  rvWaitingBtn->SetActive(isWaiting);
  // 125 seconds left are shown as 2:05.
  if (isWaiting) timerText->Text = engine::Format("{0}:{1:00}", left.Minutes(), left.Seconds());
}

void LiveEventEnergyShopPopup::OnRvBtnClick() {
  // Asked again here, since the buttons are up to a second old and the event may have ended with
  // the popup open.
  if (isPaying_ || LiveEventEnergy::TimeUntilNextVideo() > engine::TimeSpan() ||
      !LiveEventManager::Instance().IsEventStarted())
    return;
  isPaying_ = true;
  const RvPurchase refill{.Source = kSource,
                          .ItemType = "energy",
                          .ItemId = kItemId,
                          .Ticket = {{kSource, engine::EnumText(CurrencyType::Energy), kItemId}},
                          .Button = VideoButton::Alone,
                          .Log = &LogVideo,
                          .Grant = &GiveForVideo};
  refill.Buy(RvPayment::Video, {this, [this](bool isEarned) {
                                  // Released for an unearned video too; otherwise the button would
                                  // ignore further clicks.
                                  isPaying_ = false;
                                  if (isEarned) EventCenter::PostEvent<OnEnergyRvRewarded>();
                                }});
}

void LiveEventEnergyShopPopup::OnIapBtnClick() {
  auto* purchases = IAPManager::Instance();
  const auto energy = AllEnergy();
  if (purchases && !energy.empty()) purchases->Buy(energy.front(), "energy_shop");
}

}  // namespace game
