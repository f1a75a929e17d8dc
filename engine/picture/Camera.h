#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/base/WrittenTypes.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTarget;

// Looks along the forward direction of its object. The first one that runs gives the picture on the screen;
// one that has a texture fills that.
class Camera : public Component {
 public:
  Camera();
  ~Camera() override;

  float FieldOfView = 27;  // upright, in degrees
  float Near = 10;
  float Far = 200;
  Color Background{0.71f, 0.89f, 0.96f};
  // Shows nothing but this object and what stands below it: a portrait.
  Ref<SceneObject> Only;

  static auto Fields() {
    return engine::Fields<&Camera::FieldOfView, &Camera::Near, &Camera::Far, &Camera::Background,
                          &Camera::Only>();
  }

  // None when there is no camera for the screen.
  static Camera* Main();

  // From now on it draws into a texture of that size, every frame while it runs. The same one again when it
  // has one already; none without a window. Whoever shows it holds it; the camera lets go with DropTexture.
  std::shared_ptr<const Texture> FillTexture(glm::ivec2 size = {512, 512});
  void DropTexture();
  bool HasTexture() const { return size_.x > 0; }

  glm::mat4 View() const;
  glm::mat4 Projection() const;
  // Of the screen or of its texture.
  glm::ivec2 PictureSize() const;
  // In pixels from the lower left corner; z grows with the distance and is negative behind the camera.
  glm::vec3 ToScreen(const glm::vec3& world) const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class WorldPainter;

  glm::ivec2 size_{0};
  std::shared_ptr<Texture> texture_;
  std::unique_ptr<RenderTarget> target_;
};

}  // namespace engine
