/*
 * Lays a square grid of flat sprites on the ground around its owner. All lines are made once, when
 * the component is created, under a single object, so showing and hiding them is one switch on
 * that object. OnEnterOverWorldEvent destroys the lines but not the component, which is why the
 * other methods test gridLinesObj before they use it.
 */
#include "game/debug/DebugGridView.h"

#include "engine/picture/Sprite.h"
#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

const engine::Registered<DebugGridView> registeredDebugGridView;

constexpr int kLines = 25;  // on each side of the middle
constexpr float kBetween = 2;
constexpr int kStrong = 5;

}  // namespace

void DebugGridView::OnCreated() {
  MonoInstance::OnCreated();
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &DebugGridView::OnEnterOverWorld>(this);
  MakeLines();
}

bool DebugGridView::IsShowing() const {
  return gridLinesObj && gridLinesObj->IsActive();
}
void DebugGridView::ShowGridView(bool isShow) {
  if (gridLinesObj) gridLinesObj->SetActive(isShow);
}

void DebugGridView::MakeLines() {
  gridLinesObj = &engine::SceneObject::Create("GridLines", &Owner());
  // From -25 to 25 there are 51 places with a line in each direction, so 102 sprites in all.
  for (int i = -kLines; i <= kLines; ++i) {
    AddLine(static_cast<float>(i), true);
    AddLine(static_cast<float>(i), false);
  }
}

void DebugGridView::AddLine(float place, bool isAcross) {
  // The place is a whole number kept as a float. The remainder is zero for negative multiples too,
  // so -10, -5, 0, 5 and 10 are strong alike.
  const bool isStrong = static_cast<int>(place) % kStrong == 0;
  engine::SceneObject& line = engine::SceneObject::Create("Line", gridLinesObj.Get());
  const float away = place * kBetween;
  // A line is moved along the axis it doesn't run on, and raised a little so that it doesn't lie
  // in the plane of the ground.
  line.SetLocalPosition(isAcross ? glm::vec3(0, 0.05f, away) : glm::vec3(away, 0.05f, 0));
  line.SetLocalAngles({90, 0, 0});
  // This gives 100 units, from -50 to 50, which is just how far out the last lines of the other
  // direction lie.
  const float length = 2 * kLines * kBetween;
  const float width = isStrong ? 0.12f : 0.05f;
  line.Add<engine::Sprite>([&](engine::Sprite& sprite) {
    sprite.Size = isAcross ? glm::vec2(length, width) : glm::vec2(width, length);
    sprite.Tint = isStrong ? engine::Color{1, 0.2f, 0.5f, 0.8f} : engine::Color{0.2f, 0.4f, 1, 0.6f};
  });
}

void DebugGridView::OnEnterOverWorld() {
  if (gridLinesObj) gridLinesObj->Destroy();
}

}  // namespace game
