#pragma once

#include "engine/picture/VirtualCamera.h"

namespace engine {

// Moves the camera of its object to the current VirtualCamera: gently from one to another, at once when there
// was none before.
class CameraRig : public Component {
 public:
  static constexpr bool kOnlyOne = true;

  float BlendTime = 1;  // in seconds

  static auto Fields() { return engine::Fields<&CameraRig::BlendTime>(); }

  bool IsBlending() const { return blended_ < 1; }

  void OnLateUpdate() override;

 private:
  struct Shot {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    float fieldOfView = 0;
    float near = 0;
    float far = 0;
  };

  void Turn(VirtualCamera* next);
  void Show(const Shot& shot);

  Ref<VirtualCamera> current_;
  glm::vec3 place_{0};  // of the current one, which lags behind its goal
  Shot shown_;
  Shot from_;
  float blended_ = 1;
};

}  // namespace engine
