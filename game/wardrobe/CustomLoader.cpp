#include "game/wardrobe/CustomLoader.h"

#include "game/stage/AddressableLoadManager.h"

namespace game {

void CustomLoader::LoadCustom(const engine::TemplateRef& model, engine::Callback<> loadCallback) {
  CheckIfReleaseCustom();
  if (!model) return loadCallback();
  modelRef_ = model;
  const int request = ++request_;
  const auto show = [this, request, loadCallback](const engine::Template& loaded) {
    if (request != request_) return;
    currCustom = &loaded->Copy(&Owner());
    loadCallback();
  };
  const auto fail = [this, request, loadCallback] {
    if (request == request_) loadCallback();
  };
  AddressableLoadManager::Instance().LoadSceneObject(model, {this, show, fail});
}

void CustomLoader::CheckIfReleaseCustom() {
  if (currCustom) currCustom->Destroy();
  currCustom = {};
  ++request_;
  if (modelRef_) AddressableLoadManager::Instance().ReleaseSceneObject(std::exchange(modelRef_, {}));
}

}  // namespace game
