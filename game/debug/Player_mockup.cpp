/*
 * Moves its owner by the input axes, turns it that way and has camtransform follow.
 */
#include "game/debug/Player_mockup.h"

#include "engine/scene/Time.h"
#include "engine/ui/Input.h"

namespace game {
namespace {

const engine::Registered<Player_mockup> registeredPlayer_mockup;

}  // namespace

void Player_mockup::OnUpdate() {
  if (camtransform) camtransform->SetPosition(Owner().Position());
  // Not normalised: a stick pushed half way walks at 4 units a second with the default speed of 8.
  const glm::vec3 direction(-engine::Input::Axis("Vertical"), 0, engine::Input::Axis("Horizontal"));
  if (glm::dot(direction, direction) < 1e-10f) {
    if (anim) anim->ResetTrigger("Moving");
    return;
  }
  if (anim) anim->SetTrigger("Moving");
  Owner().SetForward(direction);
  Owner().SetPosition(Owner().Position() + direction * movementSpeed * engine::Time::Delta());
}

}  // namespace game
