#include "game/town/LiveEventAccess.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/AccessPanel.h"
#include "game/tables/GameConfigTable.h"
#include "game/town/CarController.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LiveEventAccess> registeredLiveEventAccess;

bool IsPlayer(const engine::Body& visitor) {
  return MainPlayerController::IsPlayer(visitor) || CarController::IsCar(visitor);
}

// What he carries would be gone, so whoever passes on his way to a shelf has more time to walk on. Whoever
// has asked to be taken there knows that.
float SecondsToEnter() {
  constexpr float kMoreWithGoods = 2;
  const MainPlayerController* player = MainPlayerController::Instance();
  const bool isAtWork = player && player->GetInHandItemNum() > 0 && !player->IsAutoPathing();
  return GameConfigTable::LiveEventEnterTime() + (isAtWork ? kMoreWithGoods : 0);
}

void SetPlayerIn(bool isIn) {
  if (auto* access = LiveEventAccessManager::Instance()) access->SetPlayerIn(isIn);
}

void Log() {
  const MainPlayerController* player = MainPlayerController::Instance();
  const int carried = player ? player->GetInHandItemNum() : 0;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  Localytics::Log_InteractWithObject("live_event_access", carried, carried, 0,
                                     engine::Format("{0}_NextStorePlot", store), 0, 0, 0);
}

}  // namespace

engine::FieldList<LiveEventAccess> LiveEventAccess::Fields() {
  return engine::Fields<&LiveEventAccess::accessPanel, &LiveEventAccess::storeObjSet,
                        &LiveEventAccess::backObjSet, &LiveEventAccess::townObjSet>();
}

void LiveEventAccess::OnCreated() {
  const auto show = [](const auto& objects, bool isShown) {
    for (const auto& object : objects) object->SetActive(isShown);
  };
  show(backObjSet, SceneLoader::IsLiveEventLevel());
  show(townObjSet, SceneLoader::IsOverworld());
  show(storeObjSet, !SceneLoader::IsLiveEventLevel() && !SceneLoader::IsOverworld());
  accessPanel->SetCompleteEvent(engine::Callback<>::To<&LiveEventAccessManager::ChangeMap>());
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &LiveEventAccess::OnEnterOverworld>(this);
}

void LiveEventAccess::OnAreaEntered(engine::Body& visitor) {
  if (isLeaving_ || !IsPlayer(visitor)) return;
  Log();
  SetPlayerIn(true);
  if (!SceneLoader::IsLiveEventLevel() && !LiveEventManager::Instance().IsEventStarted()) return;
  accessPanel->fillSeconds = SecondsToEnter();
  accessPanel->ScaleUp();
}

void LiveEventAccess::OnAreaLeft(engine::Body& visitor) {
  if (isLeaving_ || !IsPlayer(visitor)) return;
  SetPlayerIn(false);
  accessPanel->Reset();
}

void LiveEventAccess::OnEnterOverworld() {
  isLeaving_ = true;
  accessPanel->Reset();
}

}  // namespace game
