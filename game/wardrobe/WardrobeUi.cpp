/*
 * Copies a template, sets the copy apart from the others and shows what its camera sees in an
 * image. Each copy takes the lowest free place number, which decides its position, and the number
 * becomes free again when the component is destroyed.
 */
#include "game/wardrobe/WardrobeUi.h"

#include <set>

#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"

namespace game {
namespace {

constexpr float kDepth = 20;  // below the ground of the game

engine::PerRun<std::set<int>> takenPlaces;

int TakePlace() {
  // Gaps are filled first: with 1 and 3 taken, the next place is 2.
  int place = 1;
  while (!takenPlaces->insert(place).second) ++place;
  return place;
}

}  // namespace

engine::FieldList<WardrobeUi> WardrobeUi::Fields() {
  return engine::Fields<&WardrobeUi::objectRef, &WardrobeUi::renderImage, &WardrobeUi::startPosition>();
}

int WardrobeUi::currentObjectAmount() {
  return static_cast<int>(takenPlaces->size());
}

void WardrobeUi::Create() {
  engine::SceneObject& made = engine::Blueprint::GetTemplate(objectRef.Key)->Copy();
  object_ = made.Find<WardrobeObject>();
  // The place stays 0 here. Taken places count from 1, so the erase in OnDestroyed then removes
  // nothing.
  if (!object_) return made.Destroy();
  place_ = TakePlace();
  // With the default start position, place 2 lies at (-2000, -20, 0).
  made.SetPosition(startPosition * static_cast<float>(place_) - glm::vec3(0, kDepth, 0));
  renderImage->SetTexture(object_->SetUICameraRender());
}

void WardrobeUi::OnDestroyed() {
  takenPlaces->erase(place_);
  if (object_) object_->Owner().Destroy();
}

}  // namespace game
