#include "game/store/goods/ProduceItemAnimHandler.h"

#include <utility>

#include "framework/SceneObjectApi.h"
#include "framework/UtilityApi.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<ProduceItemAnimHandler> registeredProduceItemAnimHandler;

constexpr float kShownAfter = 0.75f;

}  // namespace

void ProduceItemAnimHandler::PlayCreateProduceItemAnim(engine::Callback<> callback) {
  finishedCallback = std::move(callback);
  Owner().SetActive(true);
  if (createProduceItemAnimator && !WeakDevice::Is()) createProduceItemAnimator->Play("ProduceItem");
  framework::SceneObjectApi::DelayCallback(this, kShownAfter, [this] { HandleCreateProduceItem(); });
}

void ProduceItemAnimHandler::HandleCreateProduceItem() {
  Owner().SetActive(false);
  framework::UtilityApi::SafeCallback(finishedCallback);
}

float ProduceItemAnimHandler::GetAnimationLength() const {
  return createProduceItemAnimator ? createProduceItemAnimator->LengthOf() : 0;
}

}  // namespace game
