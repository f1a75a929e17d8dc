#include "game/boosts/RvBoostPopup.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Text.h"
#include "game/boosts/RvBoostCashLoader.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/growth/RunningBoosts.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/popups/UIManager.h"
#include "game/tables/Constant.h"
#include "game/terms/PopUpType.h"
#include "game/texts/Wording.h"
#include "game/wallet/Income.h"

namespace game {
namespace {

using Config = RvBoosterConfigTable;

const engine::Registered<RvBoostPopup> registeredRvBoostPopup;

constexpr int kSecondsPerMinute = 60;

const char* TitleKeyOf(RvBoosterType type) {
  switch (type) {
    case RvBoosterType::MOVE_MENT_SPEED: return "RvBoostSpeed";
    case RvBoosterType::MONEY_EARNED_FROM_SALES: return "RvBoostIncome";
    case RvBoosterType::WORKER_SPEED: return "RvBoostWorkerSpeed";
    case RvBoosterType::EXTRA_CUSTOMERS: return "RvBoostCustomer";
    default: return "RvBoostCash";
  }
}

float FactorOf(RvBoosterType type) {
  switch (type) {
    case RvBoosterType::MOVE_MENT_SPEED: return Config::MovementSpeedMultiplier();
    case RvBoosterType::MONEY_EARNED_FROM_SALES: return Config::MoneyEarnedBoost();
    case RvBoosterType::WORKER_SPEED: return Config::WorkerSpeedBoost();
    case RvBoosterType::EXTRA_CUSTOMERS: return Config::ExtraCustomerBoost();
    default: return 1;
  }
}

std::string ValueTextOf(RvBoosterType type) {
  if (type == RvBoosterType::MONEY) return engine::Format("+{0:N0}", Config::GetRewardMoney());
  return engine::Format("+{0}%", std::lrint((FactorOf(type) - 1) * 100));
}

}  // namespace

engine::FieldList<RvBoostPopup::RvBoostInfo> RvBoostPopup::RvBoostInfo::Fields() {
  using Info = RvBoostInfo;
  return engine::Fields<&Info::Type, &Info::Picture, &Info::Effect, &Info::TitleColor, &Info::BackColor>();
}

engine::FieldList<RvBoostPopup> RvBoostPopup::Fields() {
  using P = RvBoostPopup;
  return BoostOfferPopup::Fields() +
         engine::Fields<&P::infos, &P::money300SpriteRef, &P::money600SpriteRef, &P::money900SpriteRef,
                        &P::money1200SpriteRef, &P::bgImage, &P::effectImage, &P::titlePanel, &P::backPanel,
                        &P::titleText, &P::rewardValueText, &P::durationText, &P::durationObj>();
}

void UIManager::OpenRvBoostPopup(RvBoosterType type, Callback onShow, Callback onClose) {
  Fetch<RvBoostPopup>(PopUpType::RvBoost, onClose,
                      [=](RvBoostPopup& popup) { popup.ShowPopUp(type, onShow, onClose); });
}

void RvBoostPopup::ShowPopUp(RvBoosterType type, engine::Callback<> onShow, engine::Callback<> onClose) {
  boost_ = type;
  InitPopup();
  ShowPopUp(std::move(onShow), std::move(onClose));
}

void RvBoostPopup::InitPopup() {
  const bool isMoney = boost_ == RvBoosterType::MONEY;
  const auto info = std::ranges::find(infos, boost_, &RvBoostInfo::Type);
  if (info != infos.end()) {
    const std::array piles{money300SpriteRef, money600SpriteRef, money900SpriteRef, money1200SpriteRef};
    bgImage->Show(isMoney ? piles[RvBoostCashLoader::SizeOf(Config::GetRewardMoney())] : info->Picture);
    effectImage->Show(info->Effect);
    titlePanel->Tint = info->TitleColor;
    backPanel->Tint = info->BackColor;
  }
  Wording::Put(*titleText, TitleKeyOf(boost_));
  rewardValueText->Text = ValueTextOf(boost_);
  Wording::Put(*durationText, "XMinute", RunningBoosts::UsualSeconds(boost_) / kSecondsPerMinute);
  durationObj->SetActive(!isMoney);
}

RvPurchase RvBoostPopup::Offer() const {
  const std::string name(Constant::GetRvBoostSourceText(boost_));
  const Income money{
      .Source = "rv_booster_pop_up", .ItemId = "rv_booster_cash", .Money = Config::GetRewardMoney()};
  return {.Source = "rv_boost_pop_up",
          .ItemType = "rv_boost",
          .ItemId = engine::EnumText(boost_),
          .Placement = name,
          .Ticket = {{money.Source, "rv_booster", name}},
          .Log =
              [money, type = boost_](IAPLoggingState state, const std::string& error) {
                if (type == RvBoosterType::MONEY) money.Tell(state, error);
              },
          .Grant = [type = boost_] { RvBoostSpawnManager::GetBoostReward(type); }};
}

}  // namespace game
