#include "game/wardrobe/CustomLoader.h"

#include "engine/scene/Blueprint.h"

namespace game {

void CustomLoader::LoadCustom(const engine::TemplateRef& model, engine::Callback<> loadCallback) {
  CheckIfReleaseCustom();
  if (!model) return loadCallback();
  isComing_ = true;
  const auto show = [this, loadCallback](const engine::Template& loaded) {
    isComing_ = false;
    currCustom = &loaded->Copy(&Owner());
    loadCallback();
  };
  const auto doWithout = [this, loadCallback] {
    isComing_ = false;
    loadCallback();
  };
  model_.Load(model, {this, show, doWithout});
}

void CustomLoader::CheckIfReleaseCustom() {
  model_.Release();
  if (currCustom) currCustom->Destroy();
  currCustom = {};
  isComing_ = false;
}

}  // namespace game
