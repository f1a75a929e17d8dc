/*
 * Draws a prize from a box's table, takes the payment and hands the prize over. Open checks
 * whether the payment still holds, draws, and goes on to OpenNow at once, or for a video when it
 * is reported as earned. OpenNow puts payment and prize into one Purchase, whose Grant also calls
 * UseUp, and then tells the rest of the game. Owned boxes, the first-box flag, the timer and the
 * day's count are saved values; a GachaBox itself carries just its type.
 */
#include "game/gacha/GachaBox.h"

#include <algorithm>

#include "engine/base/Enumeration.h"
#include "framework/EventCenter.h"
#include "framework/FlightFaults.h"
#include "game/ads/AdsManager.h"
#include "game/gacha/GachaEvents.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/PetBoxConfig.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/gacha/WardrobeBoxConfig.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/ServerNow.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Purchase.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

constexpr char kLogSource[] = "iap_store";

// Calls `use` with the table of a box.
template <class Use>
auto With(GachaBoxType type, Use use) {
  // The tables differ in type, so `use` is a generic lambda, and it must return the same type for
  // each of them.
  switch (type) {
    case GachaBoxType::WardrobeBox: return use(WardrobeBoxConfig::Instance());
    case GachaBoxType::PetBox: return use(PetBoxConfig::Instance());
    default: return use(VideoBoxConfig::Instance());
  }
}

// Boxes that are the player's, and not open yet. None of the video box.
const SavedValue<int>* OwnedBoxes(GachaBoxType type) {
  switch (type) {
    case GachaBoxType::WardrobeBox: return &Saved::OutfitBoxNum;
    case GachaBoxType::PetBox: return &Saved::PetBoxNum;
    default: return nullptr;
  }
}
bool IsOwned(GachaBoxType type) {
  const SavedValue<int>* owned = OwnedBoxes(type);
  return owned && (*owned)() > 0;
}

void CloseForSomeHours() {
  Saved::NextVideoBoxUnlockTimer.Set(ServerNow() +
                                     engine::TimeSpan::FromHours(VideoBoxConfig::CoolDownTime()));
}

void LogIncome(IAPLoggingState state, const GachaData& prize, const std::string& id,
               const std::string& error = {}) {
  // Other prizes have no currency or amount to log as income.
  if (!prize.IsCurrency()) return;
  Localytics::Log_LTVIncome(state, prize.ItemType, id, prize.GetCurrencyType(), prize.Amount(), kLogSource,
                            error);
}

}  // namespace

bool GachaBox::IsOffered() const {
  // Asked first, so that a box that is switched off isn't logged as an empty one.
  if (!With(type_, [](const auto& table) { return table.IsEnable(); })) return false;
  if (HoldsAnything()) return true;
  framework::FlightFaults::Log(
      engine::Format("{0} isn't offered: this version knows nothing that it holds", type_));
  return false;
}

bool GachaBox::IsAnyOffered() {
  return std::ranges::any_of(engine::EnumerationOf<GachaBoxType>().Members(), [](const auto& member) {
    return GachaBox(static_cast<GachaBoxType>(member.value)).IsOffered();
  });
}

int GachaBox::Price() const {
  if (IsOwned(type_)) return 0;
  switch (type_) {
    case GachaBoxType::WardrobeBox: return WardrobeBoxConfig::Price();
    case GachaBoxType::PetBox: return PetBoxConfig::Price();
    default: return RvBoosterConfigTable::BoostCost();
  }
}

float GachaBox::GetChance(GachaItemCategory category) const {
  return With(type_, [=](const auto& table) { return table.GetChance(category); });
}

bool GachaBox::IsFree() const {
  if (type_ != GachaBoxType::VideoBox) return false;
  // The first box is free whatever the timer says. Later ones need both the rotating store and a
  // table that says it is ready.
  return Saved::IsFirstGacha() ||
         (EnableFeatureTable::EnableRotatingStoreSystem() && VideoBoxConfig::Instance().isReady());
}

bool GachaBox::IsFirst() const {
  return type_ == GachaBoxType::VideoBox && Saved::IsFirstGacha();
}

// None when any may come.
GachaItemList::Row GachaBox::FirstPrize() const {
  const GachaItemList::Row& prize = VideoBoxConfig::Instance().TutorialRewardData();
  // A first prize that is absent or unknown to this version gives none, and Draw falls back on the
  // ordinary roll.
  return IsFirst() && prize && prize->IsKnown() ? prize : nullptr;
}

bool GachaBox::HoldsAnything() const {
  return FirstPrize() || With(type_, [](const auto& table) { return table.HasAny(); });
}

GachaItemList::Row GachaBox::Draw() const {
  if (const GachaItemList::Row prize = FirstPrize()) return prize;
  return With(type_, [](const auto& table) { return table.GetRollItemData(); });
}

void GachaBox::Open(RvPayment payment) const {
  // The price comes from the button and may be old. With a box owned, a button that still says 300
  // is charged 0; with none left, a button that says 0 while Price() is 300 opens nothing.
  if (payment == RvPayment::Gem && IsOwned(type_)) {
    payment.Price = 0;
  } else if (payment == RvPayment::Gem && payment.Price == 0 && Price() > 0) {
    return;  // the last one of his own is open, and the button hasn't noticed yet
  }
  if (payment == RvPayment::Free && !IsFree()) return;
  // The day's limit holds for the video box with tickets, gems and videos alike; a free opening
  // has passed IsFree instead.
  const bool isLimited = type_ == GachaBoxType::VideoBox && payment != RvPayment::Free;
  if (isLimited && !VideoBoxConfig::Instance().HaveRvDrawLeft()) return;
  // Drawn once and passed along, so the prize logged as attempted is the one that an earned video
  // grants.
  const GachaItemList::Row prize = Draw();
  if (!prize) return;
  if (payment != RvPayment::Video) return OpenNow(prize, payment);
  const std::string id = LogId(payment);
  LogIncome(IAPLoggingState::Attempt, *prize, id);
  if (AdsManager::Instance().TakesTicket(VideoButton::AmongOthers)) {  // it goes in place of the video
    Localytics::Log_LTVExpense(IAPLoggingState::Attempt, prize->GetLogType(), id, CurrencyType::RvTicket, 1,
                               kLogSource);
  }
  // Callers open a temporary GachaBox that may be gone when the video ends, so the box, prize and
  // id are copied.
  const auto finish = [box = *this, prize, id](bool isEarned) {
    if (isEarned) return box.OpenNow(prize, RvPayment::Video);
    LogIncome(IAPLoggingState::Fail, *prize, id, AdsManager::Instance().ErrorLogString());
  };
  AdsManager::Instance().ShowRewardedVideoAd("video_box", prize->GetLogType(), id,
                                             {UIManager::Instance(), finish}, VideoButton::AmongOthers);
}

std::string GachaBox::LogId(RvPayment payment) const {
  // Open has set the price of an owned box to 0 by now, so one of the wardrobe gives
  // "free_outfitBox_reward".
  const bool isFree = payment == RvPayment::Free || (payment == RvPayment::Gem && payment.Price == 0);
  const std::string prefix = isFree ? "free_" : "";
  switch (type_) {
    case GachaBoxType::WardrobeBox: return prefix + "outfitBox_reward";
    case GachaBoxType::PetBox: return prefix + "videoBox_reward";
    default: return prefix + "video_box_reward";
  }
}

// A box that was the player's, the free one of these hours, or one of those that he may open today.
void GachaBox::UseUp(RvPayment payment) const {
  if (IsOwned(type_)) OwnedBoxes(type_)->Change([](int& num) { --num; });
  if (type_ != GachaBoxType::VideoBox) return;
  // Must come before the other cases: the first box clears its flag and leaves the timer and the
  // day's count alone.
  if (IsFirst()) {
    Saved::IsFirstGacha.Set(false);
  } else if (payment == RvPayment::Free) {
    CloseForSomeHours();
  } else {
    Saved::TodayVideoBoxRvSkipCount.Change([](int& count) { ++count; });
  }
}

void GachaBox::OpenNow(const GachaItemList::Row& prize, RvPayment payment) const {
  const CurrencyType currency = payment == RvPayment::Ticket ? CurrencyType::RvTicket : CurrencyType::Gem;
  // Read before Pay, because UseUp clears the flag that the result screen still needs.
  const bool isFirst = IsFirst();
  const bool isPaid = payment == RvPayment::Ticket || payment == RvPayment::Gem;
  const std::string id = LogId(payment);
  // The bar waits until the player has seen what he got.
  framework::EventCenter::PostEvent(
      OnDelayCurrencyUpdateAnim{.IsDelayAnim = true, .CurrencyType = prize->GetCurrencyType()});
  // Grant sets it through a reference, so it is to be read after Pay has succeeded.
  bool isNew = false;
  const Purchase box{
      .Currency = currency,
      .Price = payment.Price,
      .Source = kLogSource,
      .ItemType = isPaid ? prize->GetLogType() : "",
      .ItemId = id,
      .Log = [&](IAPLoggingState state, const std::string& error) { LogIncome(state, *prize, id, error); },
      .Grant =
          [&] {
            const std::string source = isFirst ? "Tutorial_Gacha" : engine::EnumText(type_);
            isNew = prize->GetReward(source, currency, payment.Price);
            UseUp(payment);
          }};
  // For a video, Open has logged the attempt already, before the video was shown.
  if (payment != RvPayment::Video) box.Attempt();
  if (!box.Pay()) return;
  if (type_ != GachaBoxType::VideoBox) {
    Localytics::Log_SoftCurrencyPurchase("gacha_reward", id, payment.Price, prize->GetLogType(), currency,
                                         -payment.Price);
  }
  framework::EventCenter::PostEvent(OnDebugGachaResult{.gachaData = prize, .gachaBoxType = type_});
  framework::EventCenter::PostEvent<OnOpenVideoBoxEvent>();
  SideMenu::Refresh();
  // The prize is granted by now; without a UIManager just the result screen is left out.
  if (auto* interface = UIManager::Instance()) {
    interface->ShowGachaScreenResult(type_, prize, !isNew, {}, {}, isFirst);
  }
}

}  // namespace game
