#include "game/progression/ConstructingNode.h"

namespace game {
namespace {

const engine::Registered<ConstructingNode> registeredConstructingNode;

}  // namespace

void ConstructingNode::Init(const std::string& /*key*/, engine::Callback<> onEnd) {
  onEnd();
  Owner().Destroy();
}

}  // namespace game
