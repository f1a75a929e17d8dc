/*
 * Passes loads and releases of templates and icons, and downloads by key, on to engine::Assets,
 * and keeps no state of its own.
 */
#include "game/stage/AddressableLoadManager.h"

namespace game {

using engine::Assets;

void AddressableLoadManager::LoadSceneObject(const engine::TemplateRef& objRef,
                                             engine::Answer<const engine::Template&> callback) {
  Assets::Load(objRef, std::move(callback));
}

void AddressableLoadManager::ReleaseSceneObject(const engine::TemplateRef& objRef) {
  Assets::Release(objRef);
}

void AddressableLoadManager::LoadSprite(const engine::IconRef& objRef,
                                        engine::Answer<const engine::Loaded<engine::Icon>&> callback) {
  Assets::Load(objRef, std::move(callback));
}

void AddressableLoadManager::ReleaseSprite(const engine::IconRef& objRef) {
  Assets::Release(objRef);
}

void AddressableLoadManager::DownloadAllDependencies(const std::string& key,
                                                     engine::Callback<bool> callback) {
  // Folds the two outcomes of a download into one callback that is told true or false. Each lambda
  // holds its own copy, because the parameter is gone by the time an answer comes in a later
  // frame.
  Assets::Download(key, {this, [callback] { callback(true); }, [callback] { callback(false); }});
}

bool AddressableLoadManager::IsDownloadingDependencies() const {
  return Assets::IsDownloading();
}

}  // namespace game
