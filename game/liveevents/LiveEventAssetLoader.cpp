#include "game/liveevents/LiveEventAssetLoader.h"

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/liveevents/LiveEventRewards.h"
#include "game/popups/PopupEvents.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/TablesEvents.h"
#include "game/terms/WeakDevice.h"

namespace game {

using engine::Loaded;
using engine::Template;

namespace {

constexpr const char* ASSET_REF = "AssetRef";
constexpr float kSecondsBetweenTries = 30;

}  // namespace

void LiveEventAssetLoader::Init() {
  if (WeakDevice::Is()) return;
  PreDownloadEventAssets();
  framework::EventCenter::RegisterEvent<OnLiveEventDataUpdated,
                                        &LiveEventAssetLoader::PreDownloadEventAssets>(this);
}

const LiveEventUIAssetReferences* LiveEventAssetLoader::Find(const std::string& eventName) const {
  const auto found = loadedEventRefMap_.find(eventName);
  return found == loadedEventRefMap_.end() ? nullptr : found->second.get();
}

// ---- what an event is made of

void LiveEventAssetLoader::PreDownloadEventAssets() {
  std::vector<std::string> names = LiveEventConfigTable::Instance().GetAvailableRemoteEvents();
  if (const auto unpaid = LiveEventRewards::FindUnpaid()) names.push_back(unpaid->EventName);
  for (const std::string& name : names) {
    if (!IsEventDownloaded(name) && downloadingEvents_.insert(name).second) DownloadEventAsset(name);
  }
}

void LiveEventAssetLoader::DownloadEventAsset(const std::string& eventName) {
  AddressableLoadManager::Instance().DownloadAllDependencies(
      eventName, {this, [this, eventName](bool isThere) {
                    isThere ? LoadEventUiRefs(eventName) : OnDownloadFailed(eventName);
                  }});
}

void LiveEventAssetLoader::LoadEventUiRefs(const std::string& eventName) {
  const auto keep = [this, eventName](const Loaded<LiveEventUIAssetReferences>& references) {
    downloadingEvents_.erase(eventName);
    loadedEventRefMap_[eventName] = references;
  };
  engine::Assets::Load(engine::AssetRef<LiveEventUIAssetReferences>{eventName + ASSET_REF},
                       {this, keep, [this, eventName] { OnDownloadFailed(eventName); }});
}

void LiveEventAssetLoader::OnDownloadFailed(const std::string& eventName) {
  downloadingEvents_.erase(eventName);
  if (retryDownloadFrameTask_) return;
  retryDownloadFrameTask_ = framework::SceneObjectApi::DelayCallback(
      framework::GlobalContext::Instance(), kSecondsBetweenTries, [this] { PreDownloadEventAssets(); });
}

// ---- its popups

void LiveEventAssetLoader::LoadLiveEventPopup(const std::string& eventName, LiveEventPopupType type,
                                              engine::Answer<const Template&> answer) {
  const LiveEventUIAssetReferences* references = Find(eventName);
  const auto popup = references ? references->GetUiAssetReference(type) : engine::TemplateRef();
  if (!popup) {
    framework::BvDebug::LogErrorFormat("LiveEventAssetLoader", "event reference not loaded! eventName:{0}",
                                       eventName);
    return answer.Fail();
  }
  if (!popupTypesLoaded_.try_emplace({eventName, type}).second) {
    return framework::EventCenter::PostEvent<OnPopupRequestedTwiceEvent>();
  }
  const auto give = [this, eventName, type, answer](const Template& loaded) {
    popupTypesLoaded_[{eventName, type}] = loaded;
    answer.Give(loaded);
  };
  AddressableLoadManager::Instance().LoadSceneObject(popup, {this, give, [this, eventName, type, answer] {
                                                               ReleaseLiveEventPopup(eventName, type);
                                                               answer.Fail();
                                                             }});
}

void LiveEventAssetLoader::ReleaseLiveEventPopup(const std::string& eventName, LiveEventPopupType type) {
  popupTypesLoaded_.erase({eventName, type});
}

}  // namespace game
