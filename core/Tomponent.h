#pragma once

#include "core/TInvoke.h"
#include "engine/scene/Component.h"

namespace engine {
class Blueprint;
}

namespace core {

// The library's components: content can switch and remove them, and what they stand on.
class Tomponent : public engine::Component {
 public:
  static engine::HandlerList Handlers() {
    return engine::Handlers<&Tomponent::ToggleSelf, &Tomponent::ToggleSceneObject, &Tomponent::DestroySelf,
                            &Tomponent::DestroySceneObject>();
  }

  void ToggleSelf() { SetEnabled(!IsEnabled()); }
  void ToggleSceneObject() { Owner().SetActive(!Owner().IsActiveSelf()); }
  void DestroySelf() { engine::SceneObject::Destroy(*this); }
  void DestroySceneObject() { Owner().Destroy(); }

  // A copy of the template, with nothing above it: here, turned as this is and then as the template is; or
  // where the template says. None without a template.
  engine::SceneObject* SpawnLocal(const engine::Blueprint* original) const;
  static engine::SceneObject* SpawnWorld(const engine::Blueprint* original);

  // Tasks that whoever runs them has to start. See TInvoke.
  static engine::FrameTask InvokeNextFrame(TInvoke::Action action) {
    return DelayInvoke(std::move(action), TimeInterval::Frame);
  }
  static engine::FrameTask InvokeNextFrameIf(TInvoke::Action action, TInvoke::Condition condition) {
    return TInvoke::DelayedRoutine(std::move(action), TimeInterval::Frame, std::move(condition));
  }
  static engine::FrameTask DelayInvoke(TInvoke::Action action, TimeInterval delay) {
    return TInvoke::DelayedRoutine(std::move(action), delay);
  }

 protected:
  // Only in builds for those who look for faults.
  void DebugLog(std::string_view message) const;
};

}  // namespace core
