#include "game/progression/UnlockNode.h"

#include "game/tables/config/MapUnlockConfigTable.h"

namespace game {
namespace {

const engine::Registered<UnlockNode> registered;

}  // namespace

void UnlockNode::OnCreated() {
  MapUnlockConfigTable::Instance().AddUnlockNode(*this);
}

}  // namespace game
