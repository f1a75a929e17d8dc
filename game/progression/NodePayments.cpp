#include "game/progression/NodePayments.h"

#include <algorithm>
#include <array>

#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockPlot.h"
#include "game/progression/UnlockPlotView.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using framework::EventCenter;

constexpr float MOENY_MOVE_SPEED = 7.5f;

// The first nodes are a part of the tutorial, by these names.
constexpr std::array kTutorialSteps{"UnlockRegistry", "UnlockCornBooth", "UnlockCornPlot1"};

bool IsTakenInTheEnd() {
  return EnableFeatureTable::EnableUnlockNewPlotWithEnoughMoney();
}

// In the store of a live event, money is that event's.
Wallet WalletOf(CurrencyType type) {
  return type == CurrencyType::Money ? Wallet::OfStore() : Wallet::Of(type);
}

}  // namespace

// What a node may be paid with.
struct NodePayments::Account {
  CurrencyType type;
  void (UnlockPlot::*showRest)();
  void (UnlockPlot::*unlock)();
};

const NodePayments::Account NodePayments::kMoney{
    .type = CurrencyType::Money,
    .showRest = &UnlockPlot::UpdateUIInfo,
    .unlock = &UnlockPlot::OnUnlockNodeByMoney,
};

const NodePayments::Account NodePayments::kEnergy{
    .type = CurrencyType::Energy,
    .showRest = &UnlockPlot::UpdateRequireText,
    .unlock = &UnlockPlot::OnUnlockNodeByEnergy,
};

NodePayments& NodePayments::Of(MainPlayerController& player) {
  auto* payments = player.Find<NodePayments>();
  return payments ? *payments : player.Owner().Add<NodePayments>();
}

void NodePayments::OnCreated() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &NodePayments::ClearMoneyObjects>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &NodePayments::ClearMoneyObjects>(this);
}

void MainPlayerController::PayMoney(UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  NodePayments::Of(*this).PayMoney(plot, amountStep, totalSpentAmount);
}
void MainPlayerController::PayEnergy(UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  NodePayments::Of(*this).PayEnergy(plot, amountStep, totalSpentAmount);
}
void MainPlayerController::ClearMoneyObjects() {
  if (auto* payments = Find<NodePayments>()) payments->ClearMoneyObjects();
}

void NodePayments::PayMoney(UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  Pay(kMoney, plot, amountStep, totalSpentAmount);
}

void NodePayments::PayEnergy(UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  Pay(kEnergy, plot, amountStep, totalSpentAmount);
}

void NodePayments::Pay(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  const Wallet wallet = WalletOf(account.type);
  if (!wallet.Has(amountStep) || plot.buyingStarted) return;
  const int price = plot.UnlockPrice;
  const bool isLast = amountStep >= price;
  plot.IsPaid = true;
  plot.UnlockPrice = isLast ? 0 : price - amountStep;
  if (isLast) {
    const int paidBefore = IsTakenInTheEnd() ? totalSpentAmount - amountStep : 0;
    wallet.TrySpend(std::min(paidBefore + price, wallet.Amount()));
  } else {
    PayPart(account, plot, amountStep, totalSpentAmount);
  }
  (plot.*account.showRest)();
  EventCenter::PostEvent<OnInGameSpendCashEvent>();
  if (isLast) BuyNode(account, plot);
  MoveMoneyToNode(plot, isLast);
}

void NodePayments::PayPart(const Account& account, UnlockPlot& plot, int amountStep, int totalSpentAmount) {
  const Wallet wallet = WalletOf(account.type);
  if (IsTakenInTheEnd()) {
    wallet.Show(wallet.Amount(), wallet.Amount() - totalSpentAmount);
  } else {
    wallet.TrySpend(amountStep);
    SaveDataManager::Instance().SetAmountOnNode(plot.Key, plot.UnlockPrice);
  }
}

void NodePayments::BuyNode(const Account& account, UnlockPlot& plot) {
  namespace Saved = PlayerPrefsProperties;
  if (!IsTakenInTheEnd()) SaveDataManager::Instance().SetAmountOnNode(plot.Key, 0);
  const int level = Saved::UserLevel();
  if (level >= 0 && level < static_cast<int>(kTutorialSteps.size())) {
    Localytics::Log_TuTorialStep(kTutorialSteps[level]);
  }
  plot.buyingStarted = true;
  Saved::UserLevel.Set(level + 1);
  (plot.*account.unlock)();

  const int price = plot.MapConfigData ? plot.MapConfigData->Price() : 0;
  plot.Expenses().LogVisit("cash", price);
  Localytics::Log_UnlockStoreItem(plot.itemName, price, 0, -price, 0);
}

// ---- the bills

void NodePayments::MoveMoneyToNode(UnlockPlot& plot, bool isLast) {
  moneyObjectCreated.Send(plot.Purse().ItemId(), Owner(), &plot.View().PayPlace(), MOENY_MOVE_SPEED,
                          [plot = engine::Ref<UnlockPlot>(&plot), isLast] {
                            if (isLast && plot) EndPay(*plot);
                          });
}

void NodePayments::EndPay(UnlockPlot& plot) {
  plot.panCameraFinished = true;
  plot.ReturnNodeToPoolAfterPaid();
}

}  // namespace game
