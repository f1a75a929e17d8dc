#include "game/store/stations/FirstProduct.h"

#include "engine/picture/Particles.h"
#include "framework/EventCenter.h"
#include "game/save/SaveDataManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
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

void FirstProduct::LeadThere(MainPlayerController& player) {
  const std::vector<int> wanted = station->GetConsumeTypes();
  if (wanted.empty()) return;
  if (station->GetConsumedItemNum(wanted.front()) > 0) {
    if (source_) player.EndHint(*source_);
    return;
  }
  if (player.GetInHandItemNumByType(wanted.front()) > 0 && !AreGoodsSoldOut(wanted.front()) &&
      !player.PlaceForGoods()) {
    return player.LeadWithGoodsTo(station->PlaceFor(wanted.front()));
  }
  if (player.GetInHandItemNum() > 0 || player.TargetGuideArrowRenderer()) return;
  const ResourceProcessor* source = FindGoodsSource(wanted.front(), player.Owner().Position());
  if (!source) return;
  source_ = &source->Owner();
  player.HintAt(*source_);
}

void FirstProduct::Celebrate() {
  if (maker) maker->SetTrigger("Proud");
  if (auto* sparkles = Find<engine::Particles>()) sparkles->Play();
  framework::EventCenter::PostEvent<OnUpgradeParticleShowEvent>();
}

}  // namespace game
