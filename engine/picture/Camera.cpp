/*
 * Keeps a camera's matrices and the texture it may draw into. Enabled cameras are listed with
 * Picture, and Main picks the first of them without a texture. Projection and ToScreen both take
 * their size from PictureSize, so they agree on what the picture is.
 */
#include "engine/picture/Camera.h"

#include <epoxy/gl.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/PerRun.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/RenderTarget.h"

namespace engine {
namespace {

const Registered<Camera> registeredCamera;
constexpr glm::ivec2 kReferenceSize{1080, 1920};

struct Sight {
  glm::mat4 place{1};
  glm::mat4 view{1};
};
PerRun<Sight> lastSight;

}  // namespace

Camera::Camera() = default;
Camera::~Camera() = default;

Camera* Camera::Main() {
  for (Camera* camera : Picture::Cameras()) {
    if (!camera->HasTexture()) return camera;
  }
  return nullptr;
}

std::shared_ptr<const Texture> Camera::FillTexture(glm::ivec2 size) {
  if (size != size_) DropTexture();
  // Set even when no window is open, so the camera counts as one with a texture and Main passes
  // over it.
  size_ = size;
  if (!texture_ && Window::IsOpen()) {
    GLuint id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    glTexStorage2D(GL_TEXTURE_2D, 4, GL_RGBA8, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    texture_ = std::make_shared<Texture>(id, size);
  }
  return texture_;
}

void Camera::DropTexture() {
  size_ = {0, 0};
  texture_.reset();
  target_.reset();
}

// Every sign over the world asks for it in each frame.
glm::mat4 Camera::View() const {
  // One result is kept for all cameras, and it holds as long as the matrix is the same. The view
  // is built from position and rotation alone, so the object's scale stays out of it.
  const glm::mat4& place = Owner().Matrix();
  Sight& last = *lastSight;
  if (last.place != place) {
    last = {place, glm::inverse(glm::translate(glm::mat4(1), Owner().Position()) *
                                glm::mat4_cast(Owner().Rotation()))};
  }
  return last.view;
}

glm::ivec2 Camera::PictureSize() const {
  return HasTexture() ? size_ : Window::IsOpen() ? Window::Size() : kReferenceSize;
}

glm::mat4 Camera::Projection() const {
  const glm::vec2 size = PictureSize();
  return glm::perspectiveLH_NO(glm::radians(FieldOfView), size.x / size.y, Near, Far);
}

glm::vec3 Camera::ToScreen(const glm::vec3& world) const {
  const glm::vec4 place = Projection() * (View() * glm::vec4(world, 1));
  const glm::vec2 size = PictureSize();
  // Dividing by w gives -1 to 1, which becomes pixels: 0 on a picture 1080 wide is 540.
  return {(place.x / place.w * 0.5f + 0.5f) * size.x, (place.y / place.w * 0.5f + 0.5f) * size.y, place.w};
}

void Camera::OnEnabled() {
  Picture::Add(*this);
}

void Camera::OnDisabled() {
  Picture::Remove(*this);
}

}  // namespace engine
