#include "game/shop/RollingOffer.h"

#include <optional>

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/ads/RvPurchase.h"
#include "game/growth/CashReward.h"
#include "game/growth/RunningBoosts.h"
#include "game/save/Purse.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/terms/Amount.h"
#include "game/texts/Wording.h"
#include "game/wallet/Income.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RollingOffer> registeredRollingOffer;

int CashIn(const RollingRewardInfo& reward) {
  return CashReward::Worth(reward.Value);
}

// None for money.
std::optional<RvBoosterType> BoostOf(RollingRewardType type) {
  switch (type) {
    case RollingRewardType::DoubleIncome: return RvBoosterType::MONEY_EARNED_FROM_SALES;
    case RollingRewardType::MovementSpeed: return RvBoosterType::MOVE_MENT_SPEED;
    case RollingRewardType::ExtraCustomer: return RvBoosterType::EXTRA_CUSTOMERS;
    default: return {};
  }
}

Income MoneyIn(const RollingOfferConfig& offer) {
  Income money{.Source = "rolling_offer_popup", .ItemId = "rolling_offer_reward"};
  for (const RollingRewardInfo& reward : offer.rewardInfos) {
    if (!BoostOf(reward.RewardType)) money.Money = AddWithin(0, money.Money, CashIn(reward));
  }
  return money;
}

void ShowAmount(engine::Label& label, const RollingRewardInfo& reward) {
  if (BoostOf(reward.RewardType)) return Wording::Put(label, "XMinute", reward.Value);
  label.Text = engine::Format("{0:N0}", CashIn(reward));
}

void Give(const RollingOfferConfig& offer) {
  const Income money = MoneyIn(offer);
  money.Money > 0 ? money.Give() : EventCenter::PostEvent<OnClaimItemEvent>();
  for (const RollingRewardInfo& reward : offer.rewardInfos) {
    if (const auto boost = BoostOf(reward.RewardType)) {
      RunningBoosts::Instance().Activate(*boost, ToAmount(reward.Value * 60.0));
    }
  }
  PlayerPrefsProperties::CurrentFirstRollingOfferInfoIndex.Change([](int& index) { ++index; });
}

}  // namespace

engine::FieldList<RollingOffer> RollingOffer::Fields() {
  return engine::Fields<&RollingOffer::rollingRewards, &RollingOffer::reward, &RollingOffer::lockIcon,
                        &RollingOffer::freeButton, &RollingOffer::notificationRedDot,
                        &RollingOffer::rvButtonGroup>();
}
engine::HandlerList RollingOffer::Handlers() {
  return engine::Handlers<&RollingOffer::GetFreeReward>();
}

void RollingOffer::OnCreated() {
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&RollingOffer::Claim>(this);
}

void RollingOffer::SetRollingOffer(RollingOfferConfigsTable::Row offer, bool isLocked) {
  offer_ = std::move(offer);
  const auto looks = engine::Blueprint::GetTemplate(reward.Key);
  for (const RollingRewardInfo& info : offer_->rewardInfos) {
    const engine::SceneObject& made = looks->Copy(rollingRewards.Get());
    made.FindChild(engine::EnumText(info.RewardType))->SetActive(true);
    ShowAmount(*made.FindChild("Text")->Find<engine::Label>(), info);
  }
  lockIcon->SetActive(isLocked);
  notificationRedDot->SetActive(PlayerPrefsProperties::CurrentFirstRollingOfferInfoIndex() == 0);
  ShowWays(!isLocked);
}

void RollingOffer::ShowWays(bool areThere) {
  freeButton->SetActive(areThere && offer_->isFree);
  rvButtonGroup->Owner().SetActive(areThere && !offer_->isFree);
}

void RollingOffer::Claim(RvPayment payment) {
  if (std::exchange(isPaying_, true)) return;
  const Income money = MoneyIn(*offer_);
  const RvPurchase purchase{.Source = money.Source,
                            .ItemType = money.Money > 0 ? "coin" : "booster",
                            .ItemId = money.ItemId,
                            .Log =
                                [money](IAPLoggingState state, const std::string& error) {
                                  const bool isTold = money.Money > 0 && state != IAPLoggingState::Success;
                                  if (isTold) money.Tell(state, error);
                                },
                            .Grant = [offer = offer_] { Give(*offer); }};
  purchase.Buy(payment, {this, [this](bool isTaken) {
                           isPaying_ = isTaken;  // it can't be had twice while it goes
                           if (isTaken) Finish();
                         }});
}

void RollingOffer::Finish() {
  ShowWays(false);
  EventCenter::PostEvent<OnRollingRewardClaimed>();
}

}  // namespace game
