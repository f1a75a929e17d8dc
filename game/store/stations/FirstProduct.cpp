#include "game/store/stations/FirstProduct.h"

#include "engine/picture/Particles.h"
#include "framework/EventCenter.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/ErrandList.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<FirstProduct> registeredFirstProduct;

constexpr float kSecondsBetweenLooks = 0.4f;

bool IsOnlyMachine() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  return stations && stations->AvailableProcessorRegistry().ActiveFoodProcessor().size() == 1;
}

// Also when it was taken at once, and lies there no more.
bool HasMadeAny(const FoodProcessor& station) {
  return SaveDataManager::Instance().ProcessorsProducedNumSaveData().Find(station.Key);
}

}  // namespace

void FirstProduct::OnStart() {
  if (station && !HasMadeAny(*station)) StartTask(WaitForIt());
}

engine::FrameTask FirstProduct::WaitForIt() {
  while (station && !HasMadeAny(*station)) {
    MainPlayerController* player = MainPlayerController::Instance();
    if (player && !player->isAIEnable && IsOnlyMachine()) LeadThere(*player);
    co_await engine::Seconds(kSecondsBetweenLooks);
  }
  if (station) Celebrate();
}

void FirstProduct::LeadThere(MainPlayerController& player) const {
  const std::vector<int> wanted = station->GetConsumeTypes();
  if (wanted.empty() || station->GetConsumedItemNum(wanted.front()) > 0) return;
  player.Want({.place = &station->PlaceFor(wanted.front()),
               .goods = {wanted.front()},
               .isAsked = false,
               .end = engine::Time::Now() + 2 * kSecondsBetweenLooks});
}

void FirstProduct::Celebrate() {
  if (maker) maker->SetTrigger("Proud");
  if (auto* sparkles = Find<engine::Particles>()) sparkles->Play();
  framework::EventCenter::PostEvent<OnUpgradeParticleShowEvent>();
}

}  // namespace game
