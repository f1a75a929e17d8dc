#include "game/liveevents/LiveEventAccessManager.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/liveevents/LiveEventUIAssetReferences.h"
#include "game/stage/Occupation.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LiveEventAccessManager> registeredLiveEventAccessManager;

// Whoever stands at the entrance is about to leave.
bool IsPlayerAtEntrance() {
  const auto* access = LiveEventAccessManager::Instance();
  return access && access->HasEntrance() && access->IsPlayerIn();
}
const Occupation leaving{&IsPlayerAtEntrance};

}  // namespace

void LiveEventAccessManager::OnStart() {
  EventCenter::RegisterEvent<LiveEventStartEvent, &LiveEventAccessManager::OnLiveEventStart>(this);
  EventCenter::RegisterEvent<LiveEventEndEvent, &LiveEventAccessManager::OnLiveEventEnd>(this);
  if (LiveEventManager::Instance().IsEventStarted()) OnLiveEventStart();
}

void LiveEventAccessManager::OnLiveEventStart() {
  const LiveEventManager& event = LiveEventManager::Instance();
  if (std::exchange(currentEventName_, event.CurrentEventName()) == event.CurrentEventName()) return;
  if (liveEventAccess_) liveEventAccess_->Destroy();
  template_.Load(event.Assets()->storeAccessRef, {this, [this](const engine::Template& entrance) {
                                                    liveEventAccess_ = &entrance->Copy(accessTransform.Get());
                                                  }});
}

void LiveEventAccessManager::OnLiveEventEnd() {
  if (SceneLoader::IsLiveEventLevel()) return;
  if (liveEventAccess_) liveEventAccess_->Destroy();
  template_.Release();
  currentEventName_.clear();
}

void LiveEventAccessManager::ChangeMap() {
  const bool isBack = SceneLoader::IsLiveEventLevel();
  if (!isBack && !LiveEventManager::Instance().IsEventStarted()) return;
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  SceneLoader::Instance().LoadScene(isBack ? LoadSceneType::CurrentMap : LoadSceneType::LiveEvent, true);
  if (!isBack) framework::SaveDataHelper::Instance().SetBool("IsTodayPlayedLiveEvent", true);
  EventCenter::PostEvent<OnLeaveOverWorldEvent>();
}

}  // namespace game
