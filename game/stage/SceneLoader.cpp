#include "game/stage/SceneLoader.h"

#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/LoadFailure.h"
#include "game/store/office/HRSystemManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/MapUnlockConfigTable.h"
#include "game/tables/MapUpgradeConfigTable.h"
#include "game/terms/Events.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
using framework::SceneObjectApi;

constexpr auto kStoreCurrencies = static_cast<CurrencyType>(7);       // gems, tickets and money
constexpr auto kLiveEventCurrencies = static_cast<CurrencyType>(98);  // tickets, energy and the event's money

void ShowCurrencies(CurrencyType mask) {
  if (auto* currencies = CurrencyUIController::Instance()) currencies->ShowUI(mask, true);
}

}  // namespace

std::string SceneLoader::GetSceneName(LoadSceneType type) {
  switch (type) {
    case LoadSceneType::CurrentMap: return engine::EnumText(PlayerPrefsProperties::CurrentMap());
    case LoadSceneType::LiveEvent: return LiveEventManager::Instance().CurrentEventName();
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
  const LoadSceneType previous = std::exchange(currType, type);
  if (previous == LoadSceneType::LiveEvent && type != LoadSceneType::LiveEvent) LeaveLiveEvent();
  if (type == LoadSceneType::LiveEvent) EnterLiveEvent();
  if (type == LoadSceneType::CurrentMap) EnterStore();
  if (type == LoadSceneType::CurrentMap || type == LoadSceneType::LiveEvent) {
    EventCenter::PostEvent<StartLoadingMapAssetEvent>();
  }
  SceneObjectApi::BvStartFrameTask(loadSceneFrameTask, GlobalContext::Instance(), C_LoadScene(isActivate));
}

void SceneLoader::LeaveLiveEvent() {
  const MapName map = PlayerPrefsProperties::CurrentMap();
  MapUnlockConfigTable::Instance().Parse(map);
  MapUpgradeConfigTable::Instance().Parse(map);
  LiveEventManager::Instance().LogExitStore();
}

void SceneLoader::EnterLiveEvent() {
  MapUnlockConfigTable::Instance().ParseLiveEvent();
  MapUpgradeConfigTable::Instance().ParseLiveEventData();
  ShowCurrencies(kLiveEventCurrencies);
  LiveEventManager::Instance().LogEnterStore();
}

void SceneLoader::EnterStore() {
  HRSystemManager::Instance().CheckIfCurrentStoreEnableHR();
  ShowCurrencies(kStoreCurrencies);
}

engine::FrameTask SceneLoader::C_LoadScene(bool isActivate) {
  const auto load =
      engine::Scenes::Load(GetSceneName(currType), engine::SceneMode::Single, /*activates=*/isActivate);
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
  switch (currType) {
    case LoadSceneType::CurrentMap:
    case LoadSceneType::LiveEvent: return EventCenter::PostEvent<OnSceneLoadedEvent>();
    case LoadSceneType::Overworld: return EventCenter::PostEvent<OnOverworldLoadedEvent>();
    case LoadSceneType::UICanvas:
    case LoadSceneType::Init: return;
  }
}

void SceneLoader::OfferRetry(bool isActivate) {
  LoadFailure::OfferRetry({this, [this, type = currType, isActivate] { LoadScene(type, isActivate); }});
}

}  // namespace game
