#include "game/stage/SceneLoader.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/LoadFailure.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/LiveEventConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
using framework::SceneObjectApi;

// Those of an event take the place of the store's.
void ReadTables(LoadSceneType from, LoadSceneType to) {
  if (to == LoadSceneType::LiveEvent) {
    MapUnlockConfigTable::Instance().ParseLiveEvent();
    MapUpgradeConfigTable::Instance().ParseLiveEventData();
  } else if (from == LoadSceneType::LiveEvent) {
    const MapName map = PlayerPrefsProperties::CurrentMap();
    MapUnlockConfigTable::Instance().Parse(map);
    MapUpgradeConfigTable::Instance().Parse(map);
  }
}

}  // namespace

std::string SceneLoader::GetSceneName(LoadSceneType type) {
  switch (type) {
    case LoadSceneType::CurrentMap: return engine::EnumText(PlayerPrefsProperties::CurrentMap());
    case LoadSceneType::LiveEvent: {
      const auto& event = LiveEventConfigTable::Instance().CurrentEventData();
      return event ? event->EventName : "";
    }
    case LoadSceneType::Overworld:
      return EnableFeatureTable::EnableSimplifiedTownMap() ? "TownMap"
                                                           : engine::EnumText(MapName::OverWorldMap);
    case LoadSceneType::UICanvas: return engine::EnumText(MapName::UICanvas);
    case LoadSceneType::Init: return engine::EnumText(MapName::Init);
  }
  return {};
}

void SceneLoader::LoadScene(LoadSceneType type, bool isActivate) {
  if (LoadSceneState()) return;
  // Whoever asks for the current map from here on must not get that of the event any more.
  const LoadSceneType previous = CurrentPlace::Get();
  CurrentPlace::Set(type);
  ReadTables(previous, type);
  EventCenter::PostEvent(OnChangePlaceEvent{.From = previous, .To = type});
  if (type == LoadSceneType::CurrentMap || type == LoadSceneType::LiveEvent) {
    EventCenter::PostEvent<StartLoadingMapAssetEvent>();
  }
  SceneObjectApi::BvStartFrameTask(loadSceneFrameTask, GlobalContext::Instance(), C_LoadScene(isActivate));
}

engine::FrameTask SceneLoader::C_LoadScene(bool isActivate) {
  const auto load = engine::Scenes::Load(GetSceneName(CurrentPlace::Get()), engine::SceneMode::Single,
                                         /*activates=*/isActivate);
  loadSceneHandle = load;
  load->OnDone() += engine::Callback<engine::SceneLoad&>::To<&SceneLoader::OnLoadDone>(this);
  co_await engine::Until([&load] { return load->IsReady(); });
  if (load->IsDone() && !load->Succeeded()) OfferRetry(isActivate);
}

void SceneLoader::ActivateCurrentScene() {
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), C_ActivateCurrentScene());
}

// Also the next try, when the first one has failed.
engine::FrameTask SceneLoader::C_ActivateCurrentScene() {
  if (!loadSceneHandle->IsReady() || loadSceneHandle->IsDone()) {
    co_await engine::Until([this] { return loadSceneHandle->IsReady() && !loadSceneHandle->IsDone(); });
  }
  loadSceneHandle->Activate();
}

// Between the scene's created and its start steps.
void SceneLoader::OnLoadDone(engine::SceneLoad& load) {
  if (!load.Succeeded()) return;
  switch (CurrentPlace::Get()) {
    case LoadSceneType::CurrentMap:
    case LoadSceneType::LiveEvent: return EventCenter::PostEvent<OnSceneLoadedEvent>();
    case LoadSceneType::Overworld: return EventCenter::PostEvent<OnOverworldLoadedEvent>();
    case LoadSceneType::UICanvas:
    case LoadSceneType::Init: return;
  }
}

void SceneLoader::OfferRetry(bool isActivate) {
  LoadFailure::OfferRetry(
      {this, [this, type = CurrentPlace::Get(), isActivate] { LoadScene(type, isActivate); }});
}

}  // namespace game
