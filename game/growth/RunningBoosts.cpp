#include "game/growth/RunningBoosts.h"

#include "engine/base/Enumeration.h"
#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/UpgradeManager.h"

namespace game {
namespace {

const RunningTimes::Saved savedTimes{"RunningBoosts"};

}  // namespace

RunningBoosts::RunningBoosts() : times_(savedTimes) {}

int RunningBoosts::UsualSeconds(RvBoosterType type) {
  using Config = RvBoosterConfigTable;
  switch (type) {
    case RvBoosterType::MOVE_MENT_SPEED: return Config::MovementSpeedTime();
    case RvBoosterType::MONEY_EARNED_FROM_SALES: return Config::MoneyEarnedFromSaleTime();
    case RvBoosterType::WORKER_SPEED: return Config::WorkerSpeedTime();
    case RvBoosterType::EXTRA_CUSTOMERS: return Config::ExtraCustomersTime();
    default: return 0;
  }
}

int RunningBoosts::SecondsLeft(RvBoosterType type) const {
  return times_.Of(engine::EnumText(type));
}

void RunningBoosts::Keep(RvBoosterType type, int seconds) {
  if (HasTime(type) && seconds > 0) times_.Add(engine::EnumText(type), seconds);
}

void RunningBoosts::Begin(RvBoosterType type) const {
  if (SecondsLeft(type) < 1) return;
  UpgradeManager::Instance().SetRvBuff(type, true);
  framework::EventCenter::PostEvent(OnBoostBegunEvent{.Type = type});
}

bool RunningBoosts::Pass(RvBoosterType type) {
  if (times_.Pass(engine::EnumText(type))) return true;
  UpgradeManager::Instance().SetRvBuff(type, false);
  return false;
}

void RunningBoosts::LeaveOneSecond(RvBoosterType type) {
  const int left = SecondsLeft(type);
  if (left > 1) times_.Add(engine::EnumText(type), 1 - left);
}

}  // namespace game
