/*
 * Decides once, when the store starts, whether a sign for another game stands here. If signs are
 * off it removes its own object; otherwise it hides the other things and loads the sign, which
 * Place then copies under this object.
 */
#include "game/store/building/CrossPromoLoader.h"

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Blueprint.h"
#include "game/ads/AdsManager.h"
#include "game/popups/CrossPromoManager.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

const engine::Registered<CrossPromoLoader> registeredCrossPromoLoader;

}  // namespace

engine::FieldList<CrossPromoLoader> CrossPromoLoader::Fields() {
  using C = CrossPromoLoader;
  return engine::Fields<&C::hideSceneObjects, &C::signRef, &C::fixedPlotPosition>();
}

void CrossPromoLoader::OnStart() {
  if (AdsManager::Instance().IsLED() || !EnableFeatureTable::EnableCrossPromoSign()) {
    return Owner().Destroy();
  }
  CrossPromoManager::InitCrossPromo();
  const bool isShown = CrossPromoManager::HasPromoableData();
  // Switched before the sign has loaded, and switched back on when there is nothing to promote.
  for (const auto& other : hideSceneObjects) other->SetActive(!isShown);
  if (isShown) sign_.Load(signRef, {this, [this](const engine::Template& sign) { Place(sign); }});
}

void CrossPromoLoader::Place(const engine::Template& sign) {
  engine::SceneObject& copy = sign->Copy(&Owner());
  auto* manager = copy.Find<CrossPromoManager>();
  // A template without the manager is of no use here: the copy goes, and so does the hold on the
  // template.
  if (!manager) {
    copy.Destroy();
    // A position of zero means that the sign keeps its own.
    sign_.Release();
  } else if (fixedPlotPosition != glm::vec3(0)) {
    manager->SetPlotPosition(fixedPlotPosition);
  }
}

}  // namespace game
