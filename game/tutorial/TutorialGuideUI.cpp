/*
 * Lifts one button above a dimmed screen, sets an arrow beside it and waits until the button is
 * pressed or gone. Show clears what went before and sets up the new target, and OnSeen works out
 * the arrow's place from where that target stands. A press and a lost target both end in Finish.
 * Release undoes what Show set up and also runs when nothing is shown, while the closing event and
 * the callback come from Finish alone.
 */
#include "game/tutorial/TutorialGuideUI.h"

#include "engine/scene/Facts.h"
#include "engine/ui/Screen.h"
#include "framework/EventCenter.h"
#include "game/stage/Beckoning.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<TutorialGuideUI> registeredTutorialGuideUI;

// Counts along each axis and before scaling: at a scale of 2 the arrow stands 350 from the
// target's middle.
constexpr float kDistance = 175;

// The side of the target that the arrow stands on, and the angle in degrees that goes with it.
// Above the target it is unturned.
struct Stand {
  glm::vec2 side;
  float turn;
};

Stand StandOf(TutorialArowUIPosition position) {
  switch (position) {
    case TutorialArowUIPosition::TOP: return {{0, 1}, 0};
    case TutorialArowUIPosition::BOTTOM: return {{0, -1}, 180};
    case TutorialArowUIPosition::LEFT: return {{-1, 0}, 90};
    case TutorialArowUIPosition::RIGHT: return {{1, 0}, -90};
    case TutorialArowUIPosition::TOP_LEFT: return {{-1, 1}, 45};
    case TutorialArowUIPosition::TOP_RIGHT: return {{1, 1}, -45};
    case TutorialArowUIPosition::BOTTM_LEFT: return {{-1, -1}, 135};
    case TutorialArowUIPosition::BOTTOM_RIGHT: return {{1, -1}, -135};
  }
  // A value outside the list puts the arrow on the target's middle.
  return {{0, 0}, 0};
}

void Tell(bool isShowing) {
  framework::EventCenter::PostEvent(OnShowingTutorialMask{.IsShowing = isShowing});
}

}  // namespace

void TutorialGuideUI::OnCreated() {
  engine::Facts::Add("pointed_at", *this, [this] { return pointedAt ? pointedAt->Path() : "none"; });
}

void TutorialGuideUI::Show(engine::Button& targetButton, TutorialArowUIPosition position,
                           engine::Callback<> customCallback) {
  // Has to come before the fields are set, since it clears them. An earlier target is dropped
  // without its callback being called.
  Release();
  Tell(true);
  target = &targetButton;
  callback = std::move(customCallback);
  lift = &targetButton.Owner().Add<engine::Canvas>([](engine::Canvas& canvas) { canvas.Order = 1; });
  targetButton.OnClick() += engine::Callback<>::To<&TutorialGuideUI::Finish>(this);
  bgObject->SetActive(true);
  SetArrow(targetButton.Owner(), position);
  arrowRect->Owner().SetActive(true);
}

void TutorialGuideUI::SetArrow(engine::SceneObject& targetTransform, TutorialArowUIPosition position) {
  const Stand stand = StandOf(position);
  pointedAt = &targetTransform;
  side = stand.side;
  turn = stand.turn;
  arrowRect->Owner().SetLocalScale(glm::vec3(1));
}

void TutorialGuideUI::CallToButton() {
  if (target) Beckoning::Start(target->Owner());
}

void TutorialGuideUI::OnLateUpdate() {
  // WasSet tells a target that has been destroyed from one that was never given, as both read as
  // null. A target that is merely hidden ends the guide too.
  if (pointedAt.WasSet() && !(pointedAt && pointedAt->IsActive())) Finish();
}

// An arrow below the button would go with the popup that the button is in.
void TutorialGuideUI::OnSeen() {
  if (!pointedAt) return;
  const auto corners = engine::Rect::Of(*pointedAt).Corners();
  // Corners 0 and 2 lie opposite each other, so halfway between them is the middle.
  const glm::vec2 middle = (corners[0] + corners[2]) / 2.0f;
  const glm::vec2 distance = side * kDistance * Owner().Scale().x;
  // Beside a button at the edge there is room on one side only.
  const float place = middle.x + distance.x;
  // Only left and right are swapped. On a screen 1080 wide, with the target's middle at 1000 and a
  // scale of 1, RIGHT would put the arrow at 1175, so it goes to 825 and its turn of -90 becomes
  // 90.
  const bool isTurned = place < 0 || place > engine::Screen::Size().x;
  arrowRect->Owner().SetPosition(
      glm::vec3(middle.x + (isTurned ? -distance.x : distance.x), middle.y + distance.y, 0));
  arrowRect->Owner().SetLocalAngles({0, 0, isTurned ? -turn : turn});
}

void TutorialGuideUI::Finish() {
  // Taken out first because Release clears it, and called last so that it can Show the next button
  // without that being undone here.
  const auto call = std::exchange(callback, {});
  Release();
  Tell(false);
  call();
}

void TutorialGuideUI::Release() {
  // Left on the button, Finish would also run at a later press, when the guide may be pointing at
  // something else.
  if (target) target->OnClick() -= engine::Callback<>::To<&TutorialGuideUI::Finish>(this);
  if (lift) engine::SceneObject::Destroy(*lift);
  target = {};
  lift = {};
  callback = {};
  pointedAt = {};
  bgObject->SetActive(false);
  arrowRect->Owner().SetActive(false);
}

void TutorialGuideUI::OnDestroyed() {
  // The canvas was added to the button's object and not to this one, so it would otherwise stay
  // behind.
  if (lift) engine::SceneObject::Destroy(*lift);
}

}  // namespace game
