#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/liveevents/LiveEventUIAssetReferences.h"

namespace game {

// Has what live events need on the device before the player asks for it: as soon as one is announced. What
// can't be had now is tried again until it can.
class LiveEventAssetLoader : public framework::Singleton<LiveEventAssetLoader> {
 public:
  void Init();

  bool IsEventDownloaded(const std::string& eventName) const { return Find(eventName) != nullptr; }
  // None until it has come.
  const LiveEventUIAssetReferences* Find(const std::string& eventName) const;

  // A popup of an event is out once: until it is released, another request is not answered, and
  // OnPopupRequestedTwiceEvent says so.
  void LoadLiveEventPopup(const std::string& eventName, LiveEventPopupType type,
                          engine::Answer<const engine::Template&> answer);
  void ReleaseLiveEventPopup(const std::string& eventName, LiveEventPopupType type);
  // From the request until it is released.
  bool IsAnyPopupOut() const { return !popupTypesLoaded_.empty(); }

 private:
  void PreDownloadEventAssets();
  void DownloadEventAsset(const std::string& eventName);
  void LoadEventUiRefs(const std::string& eventName);
  void OnDownloadFailed(const std::string& eventName);

  std::map<std::string, engine::Loaded<LiveEventUIAssetReferences>> loadedEventRefMap_;
  std::set<std::string> downloadingEvents_;
  engine::TaskHandle retryDownloadFrameTask_;
  // Held while they are out.
  std::map<std::pair<std::string, LiveEventPopupType>, engine::Template> popupTypesLoaded_;
};

}  // namespace game
