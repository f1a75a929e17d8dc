/*
 * Calls an operation by name on the components of an action's object, from copies, so that a call
 * may change the lists it came from.
 */
#include "engine/scene/Action.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {

void Action::Run(const std::string& given) const {
  if (!On) return;
  const std::string argument = With.empty() ? given : With;
  std::vector<Ref<Component>> components;
  for (Component* component : On->Components()) components.push_back(component);
  // An earlier call may have destroyed this one, hence the check.
  for (const Ref<Component>& component : components) {
    if (component) component->Call(Do, argument);
  }
}

void Action::RunAll(const std::vector<Action>& actions, const std::string& given) {
  // One that throws is logged and the rest still run.
  for (const Action& action : std::vector(actions)) {
    try {
      action.Run(given);
    } catch (const std::exception& failure) {
      Log::Exception(failure, action.On.Get());
    }
  }
}

}  // namespace engine
