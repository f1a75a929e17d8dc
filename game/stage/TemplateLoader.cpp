#include "game/stage/TemplateLoader.h"

#include "game/stage/AddressableLoadManager.h"
#include "game/stage/LoadFailure.h"

namespace game {

void TemplateLoader::Load(const engine::TemplateRef& wanted) {
  loaded = wanted;
  const auto place = [this](const engine::Template& placed) { placed->Copy(&Owner()); };
  const auto fail = [this] {
    AddressableLoadManager::Instance().ReleaseSceneObject(loaded);
    LoadFailure::OfferRetry(engine::Callback<>::To<&TemplateLoader::Retry>(this));
  };
  AddressableLoadManager::Instance().LoadSceneObject(loaded, {this, place, fail});
}

}  // namespace game
