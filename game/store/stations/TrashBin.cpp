#include "game/store/stations/TrashBin.h"

#include <algorithm>

#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ProcessorsManager.h"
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
  StartTask(buyersStay_, WaitForBuyerToLeave());
}

engine::FrameTask TrashBin::WaitForBuyerToLeave() {
  constexpr float kAway = 2.6f;
  const auto isNear = [this] {
    const auto* player = MainPlayerController::Instance();
    return player && !player->isAIEnable &&
           glm::distance(player->Owner().Position(), Owner().Position()) < kAway;
  };
  while (isNear()) co_await engine::NextFrame();
}

void TrashBin::OnPlayerIn() {
  if (buyersStay_) return;
  PlayAnimation(true);
  ResourceProcessor::OnPlayerIn();
}

void TrashBin::OnPlayerOut() {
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
