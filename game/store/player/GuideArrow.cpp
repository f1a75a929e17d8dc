#include "game/store/player/GuideArrow.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Clearing.h"
#include "engine/walk/Area.h"
#include "engine/walk/NextCorner.h"
#include "engine/walk/WalkMesh.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/player/Errands.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Waymark.h"

namespace game {
namespace {

// Not what lies below the buttons or past the edge, even if a corner of it looks out.
bool IsSeen(const engine::Visual& target) {
  constexpr float kReach = 0.05f;   // around it, as a part of the picture's width
  constexpr float kHidden = 0.35f;  // the player himself leaves more than that
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera || !target.IsOnScreen()) return false;
  const glm::vec2 spot(camera->ToScreen(target.Owner().Position()));
  const engine::Region picture{{0, 0}, camera->PictureSize()};
  const float reach = kReach * picture.max.x;
  return picture.Contains(spot) && engine::Clearing::Openness({spot - reach, spot + reach}) > kHidden;
}

// What one sees behind a wall still has to be found, also when the way there first leads off.
bool IsAroundCorner(const glm::vec3& place, const glm::vec3& player) {
  constexpr float kShortDetour = 4;
  return glm::dot(engine::NextCorner(player, place) - player, place - player) < 0 ||
         engine::WalkingDistance(player, place) > 1.5f * glm::distance(player, place) + kShortDetour;
}

}  // namespace

void GuideArrow::SetTarget(engine::Visual* target) {
  ShowTargetsArrow(true);  // somebody else may use it next
  target_ = target;
  if (!target) isArrowTargetVisible = false;
}

engine::FrameTask GuideArrow::Watch() {
  for (;; co_await engine::NextFrame()) {
    if (target_ && !errands_.Place()) LookForTarget();
    UpdateArrow();
  }
}

// Only what two looks in a row agree on counts, so that the arrow doesn't flicker at the edge of the screen.
void GuideArrow::LookForTarget() {
  const bool isOnScreen = IsSeen(*target_);
  if (isOnScreen && engine::Frame::IsForEyes() && engine::Time::Now() >= nextSearch_) {
    constexpr double kSecondsBetweenSearches = 0.25;
    nextSearch_ = engine::Time::Now() + kSecondsBetweenSearches;
    isAroundCorner_ = IsAroundCorner(target_->Owner().Position(), player_.Owner().Position());
  }
  const bool isSeen = isOnScreen && !isAroundCorner_;
  if (isSeen == wasSeen_) isArrowTargetVisible = isSeen;
  wasSeen_ = isSeen;
}

void GuideArrow::ShowTargetsArrow(bool isShown) const {
  if (target_) target_->SetEnabled(isShown);
}

// The one further ahead, too, for it leads to the same place.
void GuideArrow::Paint(bool isHint) {
  if (std::exchange(isHint_, isHint) == isHint) return;
  const engine::SlotColors colors{{{"arrow", isHint ? "orange" : "yellow"}}};
  engine::SceneObject* ahead = player_.waymark ? &player_.waymark->Owner() : nullptr;
  for (const engine::SceneObject* arrow : {player_.guideArrow.Get(), ahead}) {
    auto* model = arrow ? arrow->FindBelow<engine::Model>(true) : nullptr;
    if (!model) continue;
    model->Colors = colors;
    if (model->GetMesh()) model->Paint(colors);  // or else it comes in them
  }
}

// Around walls: not all of those places lie in the store.
void GuideArrow::Turn(engine::SceneObject& arrow, const glm::vec3& place) const {
  if (!engine::Frame::IsForEyes()) return;  // the way there is searched for each time
  const auto onGround = engine::WalkMesh::Nearest(player_.Owner().Position());
  const glm::vec3 here = onGround ? onGround.position : player_.Owner().Position();  // not back from a rim
  glm::vec3 way = engine::NextCorner(here, place) - here;
  way.y = 0;
  if (glm::dot(way, way) > 1e-6f) arrow.SetForward(way);
}

std::string GuideArrow::Tell() const {
  if (const engine::SceneObject* place = errands_.Place()) return place->Path();
  return target_ && target_->IsRunning() ? target_->Owner().Path() : "none";
}

// Where he is to be he needs none, or he would think that he stands wrongly.
void GuideArrow::UpdateArrow() {
  engine::SceneObject* arrow = player_.guideArrow.Get();
  const engine::SceneObject* place = errands_.Place();
  ShowTargetsArrow(!place);
  if (!arrow) return;
  const bool isWanted = player_.IsVisible() && PlayerPrefsProperties::EnableTutorialArrow();
  const bool isForPad = target_ && player_.IsShowArrow && !player_.IsStandingAtNextUnlockPlot &&
                        !player_.IsStandingAtStartMoney && !isArrowTargetVisible;
  arrow->SetActive(isWanted && (place ? !errands_.IsThere() && !errands_.IsServingThere() : isForPad));
  Paint(place && !errands_.IsBringing());
  if (arrow->IsActiveSelf())
    Turn(*arrow, place ? engine::Area::PlaceFor(*place) : target_->Owner().Position());
}

}  // namespace game
