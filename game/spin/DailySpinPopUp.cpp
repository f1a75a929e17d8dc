#include "game/spin/DailySpinPopUp.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/PopupPool.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/services/Localytics.h"
#include "game/services/Reminder.h"
#include "game/spin/DailySpin.h"
#include "game/spin/DailySpinConfigTable.h"
#include "game/spin/SpinEvents.h"
#include "game/spin/SpinProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/Wording.h"
#include "game/wallet/CurrencyUIController.h"
#include "game/wallet/Income.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::ServerTimeHelper;
namespace Saved = PlayerPrefsProperties;
using Texts = LocalizationHelperBase;

const engine::Registered<DailySpinPopUp> registeredDailySpinPopUp;
// Since it was unlocked.
const SavedValue<bool> isSpinUnseen{"IsDailySpinUnseen"};

constexpr float kSecondsAfterStop = 0.3f;
constexpr float kDegreesPerSegment = 60;
constexpr float kFullTurns = 7200;

void Log(const std::string& choice) {
  const float shown = BasePopup::SecondsSinceClick();
  Localytics::Log_InteractWithPopUp("success", "daily_spin_popup", choice, "main_menu", 0, shown, "none");
}

std::string_view ItemTypeOf(RewardResourceType type) {
  switch (type) {
    case RewardResourceType::Money: return "coin";
    case RewardResourceType::Upgrade: return "booster";
    case RewardResourceType::RvTicket: return "fastpass";
    case RewardResourceType::None: break;
  }
  return "";
}

std::string TextOf(const RewardData& reward) {
  if (reward.spinRewardName == SpinRewardType::doubleEarnedMoney) {
    return "2x " + Texts::FormatText("XMinute", reward.value);
  }
  return reward.type == RewardResourceType::Upgrade ? Texts::FormatText("XMinute", reward.value)
                                                    : engine::Format("{0:N0}", reward.Amount());
}

}  // namespace

engine::FieldList<DailySpinPopUp> DailySpinPopUp::Fields() {
  using Popup = DailySpinPopUp;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&Popup::rouletteTransform, &Popup::animationCurve, &Popup::rewardInfoTexts,
                        &Popup::firstSpinButton, &Popup::firstSpinButtonText, &Popup::extraButtonGroup,
                        &Popup::redNotification, &Popup::confetti>();
}
engine::HandlerList DailySpinPopUp::Handlers() {
  return BaseFunctionPopup::Handlers() + engine::Handlers<&DailySpinPopUp::OnFirstSpinButtonClick>();
}

// ---- its life

void DailySpinPopUp::OnCreated() {
  BaseFunctionPopup::OnCreated();
  extraButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&DailySpinPopUp::Pay>(this);
  if (!DailySpin::Instance().IsInit()) DailySpin::Instance().Prepare();
  const auto& rewards = DailySpin::Instance().Rewards();
  for (size_t i = 0; i < std::min(rewards.size(), rewardInfoTexts.size()); ++i) {
    rewardInfoTexts[i]->Text = TextOf(rewards[i]);
  }
}

void DailySpinPopUp::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  isSpinUnseen.Set(false);
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
  UpdateBtn();
  if (!ServerTimeHelper::Instance().IsServerTimeSynced()) ServerTimeHelper::Instance().GetServerTime();
  StartTask(UpdateResetTime());
}

void DailySpinPopUp::OnDisabled() {
  EndSpin();  // what was won is shown, though nobody saw the wheel stop
  BaseFunctionPopup::OnDisabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
}

void DailySpinPopUp::OnClickCloseButton() {
  if (isSpinning()) return;
  BaseFunctionPopup::OnClickCloseButton();
  SideMenu::Refresh();
}

engine::FrameTask DailySpinPopUp::UpdateResetTime() {
  while (true) {
    if (!isSpinning()) {
      DailySpin::RefreshPeriod();
      UpdateBtn();
    }
    co_await engine::Seconds(1);
  }
}

// ---- buttons

void DailySpinPopUp::UpdateBtn() {
  const bool isThere = ServerTimeHelper::Instance().IsServerTimeSynced() && DailySpin::Instance().IsInit();
  const bool isFree = DailySpin::IsFree();
  const bool isSpent = DailySpin::IsAllSpent();
  const bool isExtra = isThere && !isFree && !isSpent && !isPaying_;
  firstSpinButton->Owner().SetActive(isThere && (isFree || isSpent));
  firstSpinButton->Interactable = isFree && !isSpinning();
  Wording::Put(*firstSpinButtonText, isSpent ? "DailySpin_OutOfSpin" : "DailySpin_Spin");
  redNotification->SetActive(isFree && !isSpinning());
  extraButtonGroup->Owner().SetActive(isExtra && !isSpinning());
}

void DailySpinPopUp::Pay(RvPayment payment) {
  const bool isOffered = payment == RvPayment::Free ? DailySpin::IsFree() : !DailySpin::IsAllSpent();
  if (isSpinning() || isPaying_ || !isOffered || !DailySpin::Instance().IsInit()) return;
  isPaying_ = true;
  SetAllInteractable(false);
  const int segment = DailySpin::Instance().Draw();
  const RewardData& reward = DailySpin::Instance().Rewards()[static_cast<size_t>(segment)];
  const bool isMoney = reward.type == RewardResourceType::Money;
  const bool isTicket = reward.type == RewardResourceType::RvTicket;
  const Income income{.Source = "daily_spin_popup",
                      .ItemId = "extra_spin_reward",
                      .Money = isMoney ? reward.Amount() : 0,
                      .Tickets = isTicket ? reward.Amount() : 0};
  const bool isLogged = payment != RvPayment::Free && (isMoney || isTicket);
  const RvPurchase turn{.Source = income.Source,
                        .ItemType = std::string(ItemTypeOf(reward.type)),
                        .ItemId = income.ItemId,
                        .Log =
                            [=](IAPLoggingState state, const std::string& error) {
                              if (isLogged) income.Tell(state, error);
                            },
                        .Grant = [segment] { DailySpin::Instance().Take(segment); }};
  turn.Buy(payment, {this, [this, segment, payment](bool isBought) {
                       isPaying_ = false;
                       if (!isBought) return SetAllInteractable(true);
                       Log(payment == RvPayment::Free ? "first_spin" : "extra_spin");
                       bingoRewardIndex = segment;
                       StartTask(Spin(segment));
                     }});
}

// ---- the wheel

engine::FrameTask DailySpinPopUp::Spin(int segment) {
  UpdateBtn();
  confetti->SetActive(false);
  EventCenter::PostEvent<OnDailySpinStartEvent>();
  // Either way the segment comes to stand below the pointer.
  const bool isLeft = DailySpinConfigTable::RotateSpinToTheLeft();
  const float stop = kDegreesPerSegment * (static_cast<float>(segment) + 0.5f);
  const float start = std::fmod(rouletteTransform->LocalAngles().z, 360.0f);
  const float target = isLeft ? kFullTurns + stop : stop - kFullTurns;
  const float seconds = WeakDevice::Is() ? 0 : DailySpinConfigTable::SpinTimeLength();
  for (float time = 0; time < seconds; time += engine::Time::Delta()) {
    rouletteTransform->SetLocalAngles({0, 0, glm::mix(start, target, animationCurve.At(time / seconds))});
    co_await engine::NextFrame();
  }
  rouletteTransform->SetLocalAngles({0, 0, stop});
  confetti->SetActive(true);
  EventCenter::PostEvent<OnDailySpinStopEvent>();
  co_await engine::Seconds(kSecondsAfterStop);
  EndSpin();
  DailySpin::RefreshPeriod();
  UpdateBtn();
  SetAllInteractable(true);
}

void DailySpinPopUp::EndSpin() {
  if (bingoRewardIndex < 0) return;
  DailySpin::Instance().Show(std::exchange(bingoRewardIndex, -1));
  SetAllInteractable(true);
}

// ---- when the game offers it by itself

namespace {

engine::FrameTask ShowSpin() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::DailySpin);
  co_await BasePopup::UntilClosed(PopUpType::DailySpin);
}

// Once a day, unless red dots say it.
bool IsSpinDueAtArrival() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  if (!PopupPool::Has(PopUpType::DailySpin)) return false;
  if (!DailySpin::Instance().IsInit()) DailySpin::Instance().Prepare();
  return !EnableFeatureTable::EnableRedDotNotificationSystem() && DailySpin::Instance().IsInit() &&
         Saved::IsDailySpinUnlocked() && !DailySpin::IsAllSpent() && clock.IsServerTimeSynced() &&
         Saved::LastDailySpinShowingDate() != clock.ServerDateTime().Date();
}
engine::FrameTask ShowTodaysSpin() {
  Saved::LastDailySpinShowingDate.Set(framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  co_await ShowSpin();
}
const Offer spinAtArrival{OfferMoment::Arrival, 60, &IsSpinDueAtArrival, &ShowTodaysSpin};

bool IsSpinNew() {
  return PopupPool::Has(PopUpType::DailySpin) && GameConfigTable::CanShowDailySpin() &&
         !Saved::IsDailySpinUnlocked();
}
engine::FrameTask UnlockSpin() {
  Saved::IsDailySpinUnlocked.Set(true);
  isSpinUnseen.Set(true);
  SideMenu::Refresh();
  co_return;
}
const Offer spinAfterPurchase{OfferMoment::Purchase, 60, &IsSpinNew, &UnlockSpin, Manner::AtOnce};

bool IsSpinUnlocked() {
  if (!DailySpin::Instance().IsInit()) DailySpin::Instance().Prepare();
  return Saved::IsDailySpinUnlocked() && DailySpin::Instance().IsInit();
}
bool IsSpinToBeIntroduced() {
  return isSpinUnseen() && PopupPool::Has(PopUpType::DailySpin) && IsSpinUnlocked();
}
const Offer firstSpinAtArrival{OfferMoment::Arrival, 91, &IsSpinToBeIntroduced, &ShowTodaysSpin,
                               Manner::Novelty};

const MenuEntry spinEntry{{.name = "DailySpin",
                           .opens = PopUpType::DailySpin,
                           .order = 50,
                           .isShown = &IsSpinUnlocked,
                           .hasGift = &DailySpin::IsFree}};

bool WillSpinBeFree(engine::DateTime time) {
  return Saved::IsDailySpinUnlocked() && time.ToUtc() > Saved::DailySpinResetDate();
}
void FollowReminder(bool hasReturned) {
  if (!hasReturned || !UIManager::Instance()) return;  // whoever starts the game sees the store first
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::DailySpin);
}
const Reminder spinReminder{{.tag = "DailySpin",
                             .text = "DailySpin_PushNotification",
                             .days = {kWednesday, kSaturday},
                             .isDue = &WillSpinBeFree,
                             .follow = &FollowReminder}};

}  // namespace

}  // namespace game
