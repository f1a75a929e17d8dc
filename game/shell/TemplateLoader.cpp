/*
 * Loads a template and puts a copy of it below its own object. The reference is kept in a member,
 * so that a failure can release it before offering a retry.
 */
#include "game/shell/TemplateLoader.h"

#include "engine/scene/Blueprint.h"
#include "game/shell/LoadFailure.h"

namespace game {

void TemplateLoader::Load(const engine::TemplateRef& wanted) {
  loaded = wanted;
  const auto place = [this](const engine::Template& placed) { placed->Copy(&Owner()); };
  const auto fail = [this] {
    engine::Assets::Release(loaded);
    LoadFailure::OfferRetry(engine::Callback<>::To<&TemplateLoader::Retry>(this));
  };
  engine::Assets::Load(loaded, {this, place, fail});
}

}  // namespace game
