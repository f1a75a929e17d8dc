#pragma once

#include "engine/scene/Component.h"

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
};

}  // namespace core
