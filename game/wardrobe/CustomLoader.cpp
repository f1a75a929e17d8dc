#include "game/wardrobe/CustomLoader.h"

#include "engine/scene/Blueprint.h"

namespace game {

void CustomLoader::LoadCustom(const engine::TemplateRef& model, engine::Callback<> loadCallback) {
  CheckIfReleaseCustom();
  if (!model) return loadCallback();
  const auto show = [this, loadCallback](const engine::Template& loaded) {
    currCustom = &loaded->Copy(&Owner());
    loadCallback();
  };
  model_.Load(model, {this, show, [loadCallback] { loadCallback(); }});
}

void CustomLoader::CheckIfReleaseCustom() {
  model_.Release();
  if (currCustom) currCustom->Destroy();
  currCustom = {};
}

}  // namespace game
