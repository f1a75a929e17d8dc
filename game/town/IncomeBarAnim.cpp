#include "game/town/IncomeBarAnim.h"

#include "engine/scene/Time.h"
#include "engine/ui/Rect.h"

namespace game {
namespace {

const engine::Registered<IncomeBarAnim> registeredIncomeBarAnim;

}  // namespace

void IncomeBarAnim::OnStart() {
  engine::Rect::Of(Owner()).Position = {startPos, 0};
}

void IncomeBarAnim::OnUpdate() {
  float& x = engine::Rect::Of(Owner()).Position.x;
  x += speed * engine::Time::Delta();
  if (x >= endPos) x = startPos;
}

}  // namespace game
