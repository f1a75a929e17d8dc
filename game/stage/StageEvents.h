#pragma once

#include <string>

#include "framework/Event.h"
#include "game/save/CurrentPlace.h"
#include "game/terms/CurrencyType.h"

namespace game {

struct CleanReloadEvent : framework::IEvent {};
struct OnFinishWorkerCameraEvent : framework::IEvent {};
struct OnEnterOverWorldEvent : framework::IEvent {};
struct OnLeaveOverWorldEvent : framework::IEvent {};
struct OnNonAdMultiTaskInEvent : framework::IEvent {};
struct OnCloseRateMeEvent : framework::IEvent {};
struct StartLoadingMapAssetEvent : framework::IEvent {};
struct FinishLoadingMapAssetEvent : framework::IEvent {};
struct OnSceneLoadedEvent : framework::IEvent {};
struct OnMapInitializedEvent : framework::IEvent {};
struct OnOverworldLoadedEvent : framework::IEvent {};
struct ResetZoomDistanceEvent : framework::IEvent {};
struct OnMangerBaseInStoreInitEvent : framework::IEvent {};
struct OnCloudSaveAppliedEvent : framework::IEvent {};
struct OnLoadingScreenShown : framework::IEvent {};
struct OnLoadingScreenHidden : framework::IEvent {};
struct OnCountryCodeUpdated : framework::IEvent {};
struct OnPlayerNameUpdate : framework::IEvent {};
struct OnItemUnlockedEvent : framework::IEvent {};

// The next scene begins to load. Whoever asks where the player is gets the new place already.
struct OnChangePlaceEvent : framework::IEventWithData {
  LoadSceneType From{};
  LoadSceneType To{};
};

struct UpdateLoadingProgressEvent : framework::IEventWithData {
  float Progress = 0;
};

struct OnCameraDistacneChangedEvent : framework::IEventWithData {
  bool IsDefaultValue = false;
};

struct OnTimeoutAnim : framework::IEventWithData {
  CurrencyType Type{};
};

struct OnServerConnectionChangedEvent : framework::IEventWithData {
  bool IsConnected = false;
  bool IsDeadStart = false;
  std::string Url;
};

struct OnClickUrlEvent : framework::IEventWithData {
  std::string Url;
};

}  // namespace game
