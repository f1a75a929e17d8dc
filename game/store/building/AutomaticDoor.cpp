/*
 * Keeps a list of the bodies inside the door's area and lets the update open or shut the door by
 * whether that list is empty.
 */
#include "game/store/building/AutomaticDoor.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "engine/walk/Body.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<AutomaticDoor> registeredAutomaticDoor;

constexpr float kEmptySeconds = 3;
constexpr float kFade = 0.15f;

}  // namespace

void AutomaticDoor::OnCreated() {
  engine::Facts::Add("door", *this, [this] { return isOpen ? "open" : "shut"; });
}

void AutomaticDoor::OnAreaEntered(engine::Body& visitor) {
  // A body reported twice is listed once.
  if (std::ranges::find(insightColliders, visitor.GetId()) == insightColliders.end()) {
    insightColliders.push_back(visitor.GetId());
  }
}

void AutomaticDoor::OnAreaLeft(engine::Body& visitor) {
  std::erase(insightColliders, visitor.GetId());
}

void AutomaticDoor::OnUpdate() {
  if (insightColliders.empty()) {
    // Only opening resets this. Two seconds empty, a visit, then 1.1 more make 3.1, and the door
    // shuts.
    timerOpen += engine::Time::Delta();
    if (timerOpen > kEmptySeconds && isOpen) SetOpen(false);
  } else if (!isOpen) {
    timerOpen = 0;
    SetOpen(true);
  }
}

void AutomaticDoor::SetOpen(bool open) {
  isOpen = open;
  // Weak devices skip the clip, but isOpen changes all the same.
  if (_animation && !WeakDevice::Is()) _animation->CrossFade(open ? "open" : "close", kFade);
}

}  // namespace game
