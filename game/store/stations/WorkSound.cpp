#include "game/store/stations/WorkSound.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/sound/SoundSource.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"

namespace game {
namespace {

constexpr float kReach = 10;
constexpr float kDetune = 0.8f;  // in semitones, so that it doesn't sound like a recording

const engine::Registered<WorkSound> registeredWorkSound;

}  // namespace

void WorkSound::OnEnabled() {
  StartTask(Sound());
}

engine::FrameTask WorkSound::Sound() {
  for (;;) {
    co_await engine::Seconds(Every);
    const float loudness = Loudness();
    if (!Clip || loudness <= 0) continue;
    const auto* machine = Find<FoodProcessor>();
    auto* source = Find<engine::SoundSource>();
    if (!machine || !machine->IsAtWork() || !source) continue;
    source->Volume = loudness;
    source->PlayOnce(Clip, engine::Random::Aside().Range(-kDetune, kDetune));
  }
}

float WorkSound::Loudness() const {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player || !PlayerPrefsProperties::EnableSound()) return 0;
  const float distance = glm::distance(player->Owner().Position(), Owner().Position());
  return std::clamp(1 - distance / kReach, 0.0f, 1.0f);
}

}  // namespace game
