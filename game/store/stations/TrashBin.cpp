#include "game/store/stations/TrashBin.h"

#include <algorithm>

#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<TrashBin> registeredTrashBin;

}  // namespace

void TrashBin::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::TrashBin;
}

void TrashBin::OnStart() {
  InitCollders();  // it may stand there without a node that starts it
  if (auto* manager = ProcessorsManager::Instance()) manager->AddTrashBin(*this);
  opened_ = engine::Time::Now();
}

void TrashBin::Receive(ResourceProcesserHandler& hands, int /*itemId*/) {
  hands.ThrowAway(*this);
}

void TrashBin::OnPlayerIn() {
  PlayAnimation(true);
  StopTask(visit_);
  StartTask(visit_, TakeOnceHeStays());
}

// The bot goes where it wants to, and an arrow leads to the bin only whoever has goods that nobody takes.
bool TrashBin::IsMeant() const {
  const MainPlayerController& player = *MainPlayerController::Instance();
  return player.isAIEnable || player.PlaceForGoods() == &Owner();
}

// Some are held up by it on their way along a wall. Who has goods that the store needs seldom means it, and
// is warned by the open lid.
engine::FrameTask TrashBin::TakeOnceHeStays() {
  constexpr double kPatience = 0.8;
  constexpr double kWithNeeded = 4;
  const auto isNeeded = [] {
    return HasGoodsTaker(MainPlayerController::Instance()->InHandItems()->GetLastItemType());
  };
  while (!PlayerStay::HasSteppedSince(opened_) ||
         (!IsMeant() && PlayerStay::SecondsAt(Owner()) < (isNeeded() ? kWithNeeded : kPatience))) {
    co_await engine::NextFrame();
    if (!MainPlayerController::Instance()) co_return;
  }
  ResourceProcessor::OnPlayerIn();
}

void TrashBin::OnPlayerOut() {
  StopTask(visit_);
  PlayAnimation(false);
  ResourceProcessor::OnPlayerOut();
}

void TrashBin::PlayAnimation(bool isOpen) {
  if (_animator && !WeakDevice::Is()) _animator->SetBool("isOpen", isOpen);
}

void TrashBin::ShowSideTutorialUi(bool on) {
  if (!SideTutorialUi) return;
  SideTutorialUi->SetActive(false);
  PlayAnimation(on);
  StopTask(sideTutorialRoutine);
  if (on) StartTask(sideTutorialRoutine, ShowPointer());
}

engine::FrameTask TrashBin::ShowPointer() {
  constexpr glm::vec3 kFoot{-0.2f, 0.8f, 0.2f};
  constexpr float kRise = 1.2f;
  constexpr float kSeconds = 0.7f;

  co_await engine::Seconds(0.3);
  if (SideTutorialUi) SideTutorialUi->SetActive(true);
  for (float elapsed = 0; elapsed < kSeconds && SideTutorialUi; elapsed += engine::Time::Delta()) {
    const float t = elapsed / kSeconds;
    SideTutorialUi->SetLocalPosition(kFoot + glm::vec3(0, moveCurve.At(t) * kRise, 0));
    SideTutorialUi->SetLocalScale(glm::vec3(0.1f + 0.9f * std::clamp(scaleCurve.At(t), 0.0f, 1.0f)));
    co_await engine::NextFrame();
  }
}

}  // namespace game
