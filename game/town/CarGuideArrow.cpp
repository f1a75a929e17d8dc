/*
 * Leads the player to a store with one arrow model that has two places. Init picks the store, or
 * hides the arrow when there is none. Update then keeps the model under arrowTransform, turned
 * along the way, or moves it over the store while the store's sign is on screen. The model's
 * parent tells which of the two holds, so moving it is done only on a change.
 */
#include "game/town/CarGuideArrow.h"

#include "engine/picture/Visual.h"
#include "engine/scene/Frame.h"
#include "engine/walk/NextCorner.h"
#include "game/growth/EnumValues.h"
#include "game/progression/UnlockManager.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/town/OverWorldManager.h"

namespace game {
namespace {

constexpr float kHeightOverStore = 10;

}  // namespace

engine::FieldList<CarGuideArrow> CarGuideArrow::Fields() {
  return engine::Fields<&CarGuideArrow::arrowTransform, &CarGuideArrow::arrowModel,
                        &CarGuideArrow::arrowAnimator>();
}

void CarGuideArrow::Init() {
  arrowOriginalLocalPosition = arrowModel->LocalPosition();
  MapName unlockableMap = UnlockManager::GetUnlockableMap();
  // With nothing to unlock, the tutorial leads to the last of the unlocked maps. back() needs that
  // list to have an entry.
  if (unlockableMap == MapName::None && EnableFeatureTable::EnableStoreEnterTutorial()) {
    unlockableMap = SaveDataManager::Instance().UnlockedMapSaveData().back();
  }
  const bool showArrow = PlayerPrefsProperties::EnableTutorialArrow() &&
                         Contains(EnumValues::Instance().MapNames(), unlockableMap);
  const OverWorldManager* town = OverWorldManager::Instance();
  store_ = showArrow && town ? town->GetStoreTransform(unlockableMap) : nullptr;
  sign_ = store_ ? store_->FindBelow<engine::Visual>() : nullptr;
  arrowTransform->SetActive(static_cast<bool>(store_));
}

void CarGuideArrow::Update(const engine::SceneObject& car) {
  if (!store_) return;
  // A store without a visual has no sign, and the arrow then keeps pointing the way.
  if (sign_ && sign_->IsOnScreen()) {
    HoverOverStore();
  } else {
    PointToStore(car);
  }
}

void CarGuideArrow::PointToStore(const engine::SceneObject& car) {
  if (arrowModel->Parent() != arrowTransform.Get()) {
    arrowModel->SetParent(arrowTransform.Get(), false);
    arrowModel->SetLocalPosition(arrowOriginalLocalPosition);
    arrowModel->SetLocalRotation({1, 0, 0, 0});
    arrowAnimator->SetEnabled(false);
  }
  if (!engine::Frame::IsForEyes()) return;  // the way there is searched for each time
  glm::vec3 way = engine::NextCorner(car.Position(), store_->Position()) - car.Position();
  // Keeps the arrow level. Within a thousandth of a unit of the corner there is no usable
  // direction left, and the arrow keeps its last one.
  way.y = 0;
  if (glm::dot(way, way) > 1e-6f) arrowTransform->SetForward(way);
}

void CarGuideArrow::HoverOverStore() {
  if (arrowModel->Parent() != arrowTransform.Get()) return;
  arrowModel->SetParent(store_.Get(), false);
  arrowModel->SetLocalPosition({0, kHeightOverStore, 0});
  arrowModel->SetLocalAngles({90, 0, 0});
  arrowAnimator->SetEnabled(true);
  arrowAnimator->SetTrigger("+Y");
}

}  // namespace game
