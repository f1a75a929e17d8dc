/*
 * Shows how much of a store is bought by the size of its house and by what stands around it.
 * progressSeen keeps, for this run, the progress a house was last shown with; ShowProgress starts
 * from that value, stores the new one and lets Grow play the difference. OnBuyNode fills in a
 * starting value for a store whose house has not been shown yet.
 */
#include "game/town/StoreHouse.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/PerRun.h"
#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/LoadingScreen.h"
#include "game/town/StoreNode.h"

namespace game {
namespace {

constexpr float kLeastSize = 0.7f;  // of a store that nobody has bought anything for
constexpr float kSecondsToLook = 0.6f;
constexpr float kSecondsToGrow = 1.2f;

engine::PerRun<std::map<MapName, float>> progressSeen;

// Whoever begins in a store knows its house as it was then.
void OnBuyNode(OnBuyNodeWithData&) {
  const MapName map = PlayerPrefsProperties::CurrentMap();
  // Only the first purchase sets it. Later ones find the entry and leave it, or the growth in the
  // town would begin too late.
  progressSeen->try_emplace(map, StoreProgressManager::Instance().GetStoreProgress(map));
}
const framework::Hears<OnBuyNodeWithData, &OnBuyNode> hearsOfPurchases;

const engine::Registered<StoreHouse> registeredStoreHouse;

}  // namespace

void StoreHouse::ShowProgress() {
  const MapName map = Find<StoreNode>()->MapName;
  const float progress = std::clamp(StoreProgressManager::Instance().GetStoreProgress(map), 0.0f, 1.0f);
  // Without an entry the present progress goes in, so the house stands there at once and nothing
  // grows.
  const float before = progressSeen->try_emplace(map, progress).first->second;
  (*progressSeen)[map] = progress;
  Show(before);
  if (before != progress) StartTask(growing_, Grow(before, progress));
}

void StoreHouse::Show(float progress) {
  if (House) House->SetLocalScale(glm::vec3(std::lerp(kLeastSize, 1.0f, progress)));
  // The last one comes a step before all is bought: then there is the trophy.
  const float step = 1.0f / static_cast<float>(Additions.size() + 1);
  // With three additions the step is 0.25, so they stand from 0.25, 0.5 and 0.75 on.
  for (size_t i = 0; i < Additions.size(); ++i) {
    if (Additions[i]) Additions[i]->SetActive(progress >= step * static_cast<float>(i + 1));
  }
}

engine::FrameTask StoreHouse::Grow(float from, float to) {
  while (LoadingScreen::IsShown()) co_await engine::NextFrame();
  co_await engine::Seconds(kSecondsToLook);
  if (Sparkles) Sparkles->Play();
  for (float time = 0; time < kSecondsToGrow; time += engine::Time::Delta()) {
    Show(std::lerp(from, to, time / kSecondsToGrow));
    co_await engine::NextFrame();
  }
  // The loop ends before it has shown the full value, so the goal is set here.
  Show(to);
}

}  // namespace game
