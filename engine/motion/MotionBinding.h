#pragma once

#include <span>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/scene/IPosable.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Component;

// The things of one object that a motion moves.
class MotionBinding {
 public:
  // Parts belong to the first model on the object or below it; a model may lack some. Objects and fields that
  // aren't there are errors in the log.
  void Bind(const Motion& motion, SceneObject& object);
  bool IsBound() const { return isBound_; }
  // Also where there is no model.
  bool IsInSight() const { return !model_ || model_->IsInSight(); }
  // Whatever plays, nothing but a picture depends on it.
  bool IsForEyesOnly() const { return isForEyesOnly_; }

  // The values with nothing playing.
  const std::vector<float>& Rest() const { return rest_; }
  // Moves what differs from the last time.
  void Write(const std::vector<float>& values);
  // Puts everything back to where it would be by itself, and lets go.
  void Release();

 private:
  struct Target {
    int value;  // the first one
    int part = -1;
    Ref<SceneObject> object;
    glm::vec3 position{0};  // by itself
    glm::vec3 angles{0};
    glm::vec3 scale{1};
    Ref<Component> component;
    Kind kind = Kind::None;  // of the number at `place` in the component
    void* place = nullptr;
  };

  void BindTarget(const MotionTarget& described, SceneObject& owner, const std::string& file);
  void WritePlace(Target& target, const MotionPlace& from, const MotionPlace& to);

  bool isBound_ = false;
  bool isForEyesOnly_ = false;
  Ref<IPosable> model_;
  std::vector<Target> targets_;
  std::vector<float> rest_;
  std::vector<float> written_;
};

}  // namespace engine
