#include "game/progression/ConstructingNode.h"

#include "game/stage/AddressableLoadManager.h"

namespace game {
namespace {

const engine::Registered<ConstructingNode> registeredConstructingNode;

}  // namespace

void ConstructingNode::Init(const engine::TemplateRef& ref, const std::string& /*key*/,
                            engine::Callback<> onEnd) {
  onEnd();
  AddressableLoadManager::Instance().ReleaseSceneObject(ref);
  Owner().Destroy();
}

}  // namespace game
