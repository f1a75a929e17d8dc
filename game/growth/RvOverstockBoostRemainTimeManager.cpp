#include "game/growth/RvOverstockBoostRemainTimeManager.h"

#include "engine/base/Text.h"
#include "framework/GlobalContext.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const RunningTimes::Saved savedTimes{"RunningOverstockBoosts"};

// "0_14": the store, and the good.
std::string KeyOf(int itemId) {
  return engine::Format("{0}_{1}", static_cast<int>(PlayerPrefsProperties::CurrentMap()), itemId);
}
int ItemOf(const std::string& key) {
  return std::stoi(key.substr(key.find('_') + 1));
}

}  // namespace

RvOverstockBoostRemainTimeManager::RvOverstockBoostRemainTimeManager() : times_(savedTimes) {}

void RvOverstockBoostRemainTimeManager::Initialize() {
  if (!times_.All().empty()) framework::GlobalContext::Instance()->StartTask(counting_, Count());
}

bool RvOverstockBoostRemainTimeManager::IsOverstockBoostActivated(int itemId) const {
  const std::string key = KeyOf(itemId);
  return times_.Of(key) > 0 && !promised_.contains(key);
}

void RvOverstockBoostRemainTimeManager::Promise(int itemId) {
  const std::string key = KeyOf(itemId);
  if (times_.Of(key) > 0) return;
  promised_.insert(key);
  times_.Add(key, RvBoosterConfigTable::OverstockBoostTime());
}

void RvOverstockBoostRemainTimeManager::ActivateOverstockBoost(int itemId) {
  Promise(itemId);
  promised_.erase(KeyOf(itemId));
  if (!counting_) framework::GlobalContext::Instance()->StartTask(counting_, Count());
}

engine::FrameTask RvOverstockBoostRemainTimeManager::Count() {
  while (!times_.All().empty()) {
    co_await engine::Seconds(1);
    std::vector<std::string> keys;
    for (const auto& [key, seconds] : times_.All()) keys.push_back(key);
    for (const std::string& key : keys) {
      if (promised_.contains(key)) continue;
      times_.Pass(key);
      if (times_.Of(key) > 0) continue;
      times_.End(key);
      const int itemId = ItemOf(key);
      if (key == KeyOf(itemId)) framework::EventCenter::PostEvent(OnRvOverstockEnd{.ItemTypeId = itemId});
    }
  }
}

}  // namespace game
