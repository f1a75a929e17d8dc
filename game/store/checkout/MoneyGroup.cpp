/*
 * Shares cash out among piles, hands out the points in the air through which picked-up bills fly,
 * and reports what was taken. Subclasses add to totalCollectedMoneyAmount as money is taken; it is
 * reported and cleared when the player stands in none of the piles any more. The points are handed
 * out by two counters, which ResetRemainAirMoneySlot fills again a little later.
 */
#include "game/store/checkout/MoneyGroup.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

// Each of the first `left` points is taken once; the chosen one goes behind them.
engine::SceneObject* TakeByChance(MoneyGroup::Points& points, int& left) {
  // With four left and 1 chosen, the points 1 and 3 change places, left falls to 3 and the one now
  // at 3 is returned. There must be one left.
  const int chosen = engine::Random::Shared().Range(0, left);
  std::swap(points[chosen], points[--left]);
  return points[left].Get();
}

}  // namespace

engine::FieldList<MoneyGroup> MoneyGroup::Fields() {
  return engine::Fields<&MoneyGroup::moneyStacks, &MoneyGroup::lowAirMoneyTransforms,
                        &MoneyGroup::highAirMoneyTransform>();
}

void MoneyGroup::OnStart() {
  FreeAirSlots();
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &MoneyGroup::StopAllTasks>(this);
  framework::EventCenter::RegisterEvent<CleanReloadEvent, &MoneyGroup::StopAllTasks>(this);
}

void MoneyGroup::Spread(int totalMoney) {
  const int count = static_cast<int>(moneyStacks.size());
  for (int i = 0; i < count; ++i) {
    // The first piles take the remainder: 7 on three piles gives 3, 2 and 2.
    if (moneyStacks[i]) moneyStacks[i]->Init(*this, totalMoney / count + (i < totalMoney % count ? 1 : 0));
  }
}

void MoneyGroup::SetCollectingMoneyStackNum(int num) {
  if (num == 0) SendInteractLog();
  collectingMoneyStackNum = num;
}

void MoneyGroup::SendInteractLog() {
  if (ItemName().empty()) return;
  const auto* player = MainPlayerController::Instance();
  const int carried = player ? player->GetInHandItemNum() : 0;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject("cash", carried, carried, CustomerNum(),
                                     engine::Format("{0}_{1}", store, ItemName()), 0,
                                     totalCollectedMoneyAmount, 0);
  totalCollectedMoneyAmount = 0;
}

engine::SceneObject* MoneyGroup::GetAirMoneyTransform(int totalNum) {
  if (remainingLowAirMoneySlot > 0) return TakeByChance(lowAirMoneyTransforms, remainingLowAirMoneySlot);
  // High points serve only when the low ones can't hold all bills: with four low points, three
  // bills never go high, but the fifth of six does.
  const bool isLowEnough = static_cast<int>(lowAirMoneyTransforms.size()) >= totalNum;
  if (isLowEnough || remainingHighAirMoneySlot == 0) return nullptr;
  return TakeByChance(highAirMoneyTransform, remainingHighAirMoneySlot);
}

void MoneyGroup::FreeAirSlots() {
  // Only the counters are set back; the points stay shuffled, which doesn't matter to a choice by
  // chance.
  remainingLowAirMoneySlot = static_cast<int>(lowAirMoneyTransforms.size());
  remainingHighAirMoneySlot = static_cast<int>(highAirMoneyTransform.size());
}

void MoneyGroup::ResetRemainAirMoneySlot() {
  // Several calls within the two frames of waiting lead to one refill.
  if (!slotReset_) StartTask(slotReset_, FreeAirSlotsSoon());
}

engine::FrameTask MoneyGroup::FreeAirSlotsSoon() {
  co_await engine::Frames(2);
  FreeAirSlots();
}

}  // namespace game
