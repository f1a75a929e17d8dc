#include "game/store/player/CapacityGain.h"

#include "engine/picture/Particles.h"
#include "game/store/StoreProperties.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<CapacityGain> registeredCapacityGain;

constexpr float kSecondsBetweenLooks = 0.25f;

bool IsSeen() {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && player->IsVisible() && !player->IsHandlingPopup();
}

}  // namespace

void CapacityGain::OnStart() {
  StartTask(Watch());
}

engine::FrameTask CapacityGain::Watch() {
  co_await engine::Until([] { return IsSeen(); });
  for (int shown = PlayerPrefsProperties::PlayerTotalInHandCapacity();;) {
    co_await engine::Seconds(kSecondsBetweenLooks);
    const int now = PlayerPrefsProperties::PlayerTotalInHandCapacity();
    if (now == shown || !IsSeen()) continue;
    const int before = std::exchange(shown, now);
    if (now < before) continue;
    beforeText->Text = std::to_string(before);
    nowText->Text = std::to_string(now);
    sign->SetActive(false);
    sign->SetActive(true);
    if (auto* sparkles = Find<engine::Particles>()) sparkles->Play();
    if (auto* player = MainPlayerController::Instance()) player->ShowFace();
  }
}

}  // namespace game
