#include "game/progression/ConstructingNode.h"

#include <algorithm>
#include <cmath>

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "framework/UtilityApi.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/UIManager.h"
#include "game/progression/ConstructionTimePopup.h"
#include "game/progression/ProgressionEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveTogether.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AccessPanel.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::ServerTimeHelper;

const engine::Registered<ConstructingNode> registeredConstructingNode;

constexpr double kSecondsPerGem = 30;

}  // namespace

engine::FieldList<ConstructingNode> ConstructingNode::Fields() {
  return engine::Fields<&ConstructingNode::panel, &ConstructingNode::timerText>();
}

void ConstructingNode::OnCreated() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &ConstructingNode::OnEnterOverworld>(this);
  if (panel) panel->SetCompleteEvent(engine::Callback<>::To<&ConstructingNode::ShowConstructionPopup>(this));
}

// Without the first buildings nobody comes, and there is nothing to do but wait. They are up in no time; the
// more goes on in the store, the longer the next one may take, up to the whole time of the store's level.
float ConstructingNode::SecondsToBuild() {
  constexpr float kLeastPart = 0.025f;
  const MapName map = PlayerPrefsProperties::CurrentMap();
  const int level = RemodelSystemManager::Instance().GetStoreLevel(map);
  const float progress = StoreProgressManager::Instance().GetStoreProgress(map);
  return RemodelConfigTable::Instance().GetBuildTimer(map, level) * std::max(kLeastPart, progress * progress);
}

void ConstructingNode::Init(const std::string& key, engine::Callback<> onEnd) {
  key_ = key;
  onEnd_ = std::move(onEnd);
  ServerEndTime = RemodelSystemManager::Instance().GetContructingNodeEndTime(key);
  maxTime = SecondsToBuild();
  StartTask(CountDown());
}

// ---- its time

engine::FrameTask ConstructingNode::CountDown() {
  for (;; co_await engine::Seconds(1)) {
    CheckServerEndTime();
    if (!IsEndKnown()) continue;
    if (ConstructingTimeSpan() <= engine::TimeSpan()) break;
    if (timerText) timerText->Text = ConstructingTimeSpan().Format("hh\\:mm\\:ss");
  }
  EndTimmerEvent();
}

bool ConstructingNode::IsEndKnown() const {
  return ServerEndTime != engine::DateTime::Max() && ServerTimeHelper::Instance().IsServerTimeSynced();
}

// It was begun while nobody knew the time.
void ConstructingNode::CheckServerEndTime() {
  const auto& clock = ServerTimeHelper::Instance();
  if (ServerEndTime != engine::DateTime::Max() || !clock.IsServerTimeSynced()) return;
  SetEndTime(clock.ServerDateTime() + engine::TimeSpan::FromSeconds(maxTime));
}

void ConstructingNode::SetEndTime(engine::DateTime end) {
  ServerEndTime = end;
  RemodelSystemManager::Instance().SetContructingNodeEndTime(key_, end);
}

engine::TimeSpan ConstructingNode::ConstructingTimeSpan() const {
  return IsEndKnown()
             ? std::max(engine::TimeSpan(), ServerEndTime - ServerTimeHelper::Instance().ServerDateTime())
             : engine::TimeSpan::FromSeconds(maxTime);
}

float ConstructingNode::GetConstructingProgress() const {
  return maxTime > 0 ? static_cast<float>(ConstructingTimeSpan().TotalSeconds()) / maxTime : 0;
}

int ConstructingNode::SkipTimerGemAmount() const {
  if (!IsEndKnown()) return -1;
  return std::max(1, static_cast<int>(std::ceil(ConstructingTimeSpan().TotalSeconds() / kSecondsPerGem)));
}

void ConstructingNode::ShortenConstructingTime(int minutes) {
  if (!IsEndKnown()) return;  // there is nothing to take it from
  const engine::DateTime end = ServerEndTime - engine::TimeSpan::FromSeconds(60.0 * minutes);
  if (end <= ServerTimeHelper::Instance().ServerDateTime()) return EndTimmerEvent();
  SetEndTime(end);
}

// That the site is gone and the building there is one thing in the save.
void ConstructingNode::EndTimmerEvent() {
  if (!onEnd_) return;
  SaveTogether([this] {
    RemodelSystemManager::Instance().RemoveContructingNodeEndTime(key_);
    framework::UtilityApi::SafeCallback(onEnd_);
  });
  EventCenter::PostEvent(OnContructionNodeEndEvent{.NodeKey = key_});
  Owner().Destroy();
}

// ---- who stands on it

void ConstructingNode::OnAreaEntered(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  if (WeakDevice::Is()) return ShowConstructionPopup();
  menuLock_.Set(true);
  if (panel) panel->ScaleUp();
}

void ConstructingNode::OnAreaLeft(engine::Body& visitor) {
  if (isEnteringOverworld || !MainPlayerController::IsPlayer(visitor)) return;
  menuLock_.Set(false);
  if (panel) panel->Reset();
}

void ConstructingNode::OnEnterOverworld() {
  isEnteringOverworld = true;
  menuLock_.Set(false);
  if (panel) panel->Reset();
}

// The site may end below the player.
void ConstructingNode::OnDisabled() {
  menuLock_.Set(false);
}

void ConstructingNode::ShowConstructionPopup() {
  UIManager* interface = UIManager::Instance();
  if (!interface) return;
  BasePopup::StampClickOpenTime();
  interface->Fetch<ConstructionTimePopup>(PopUpType::BuildingTimmer, {},
                                          [site = engine::Ref(this)](ConstructionTimePopup& popup) {
                                            site ? popup.ShowPopUp(*site) : popup.ReturnPopupToPool();
                                          });
}

}  // namespace game
