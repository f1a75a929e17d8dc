#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Icon.h"
#include "framework/Singleton.h"

namespace game {

// The game's one way to templates and icons that are loaded by key. Every load is answered once, in a later
// frame, also when it fails, and is paired with one release by whoever asked for it.
//
//   AddressableLoadManager::Instance().LoadSceneObject(
//       carRef, {this, [this](const engine::Template& car) { car->Copy(&Owner()); }});
class AddressableLoadManager : public framework::Singleton<AddressableLoadManager> {
 public:
  void LoadSceneObject(const engine::TemplateRef& objRef, engine::Answer<const engine::Template&> callback);
  void ReleaseSceneObject(const engine::TemplateRef& objRef);

  void LoadSprite(const engine::IconRef& objRef,
                  engine::Answer<const engine::Loaded<engine::Icon>&> callback);
  void ReleaseSprite(const engine::IconRef& objRef);

  // Brings everything that belongs to the key and isn't on the device yet; true when it is all there.
  void DownloadAllDependencies(const std::string& key, engine::Callback<bool> callback);
  bool IsDownloadingDependencies() const;
};

}  // namespace game
