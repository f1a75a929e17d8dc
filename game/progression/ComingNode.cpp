#include "game/progression/ComingNode.h"

#include <algorithm>

#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockNode.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/stations/ResourceSign.h"

namespace game {
namespace {

const engine::Registered<ComingNode> registeredComingNode;

constexpr float kSecondsBetweenLooks = 0.5f;
constexpr float kSecondsToUnfold = 1.6f;

}  // namespace

void ComingNode::OnStart() {
  const UnlockNode* node = UnlockNode::TryGetUnlockNode(Key);
  auto* sign = Owner().FindBelow<ResourceSign>();
  const bool hasGood = node && node->ProduceItemId() >= 0;
  if (sign && hasGood) sign->SetImage(node->ProduceItemId());
  if (auto* picture = Owner().FindChild("Sign"); picture && !hasGood) picture->Destroy();
  StartTask(Wait());
}

// The room unfolds first.
engine::FrameTask ComingNode::Wait() {
  for (engine::SceneObject* part : Owner().Children()) part->SetActive(false);
  co_await engine::Seconds(kSecondsToUnfold);
  for (engine::SceneObject* part : Owner().Children()) part->SetActive(true);
  while (!IsOver()) co_await engine::Seconds(kSecondsBetweenLooks);
  Owner().Destroy();
}

bool ComingNode::IsOver() const {
  return UnlockManager::IsNodeUnlocked(Key) ||
         std::ranges::any_of(UnlockPlot::UnlockPlots(),
                             [this](const UnlockPlot* pad) { return pad->Key == Key; });
}

}  // namespace game
