#include "engine/picture/drawing/ShadowMap.h"

#include <epoxy/gl.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/picture/Camera.h"
#include "engine/picture/Window.h"

namespace engine {
namespace {

constexpr float kTexel = 0.026f;  // in the world; finer looks hard, coarser loses thin things
constexpr float kHighest = 5;     // what stands higher may lack shadows upon it
constexpr float kTowardSun = 25;  // from how far things throw their shadow into the picture

}  // namespace

ShadowMap::~ShadowMap() {
  if (texture_ == 0 || life_ != Window::Life()) return;
  glDeleteFramebuffers(1, &framebuffer_);
  glDeleteTextures(1, &texture_);
}

void ShadowMap::Fit(const Camera& camera, const glm::vec3& sunlight) {
  const glm::mat4 view = camera.View();
  const glm::vec3 cameraRight(view[0][0], view[1][0], view[2][0]);
  const glm::vec3 right = glm::normalize(cameraRight - sunlight * glm::dot(cameraRight, sunlight));
  const glm::vec3 up = glm::cross(sunlight, right);
  turn_ =
      glm::transpose(glm::mat4(glm::vec4(right, 0), glm::vec4(up, 0), glm::vec4(sunlight, 0), {0, 0, 0, 1}));

  least_ = glm::vec3(1e9f);
  greatest_ = glm::vec3(-1e9f);
  const glm::mat4 back = glm::inverse(camera.Projection() * view);
  const auto at = [&](float x, float y, float z) {
    const glm::vec4 point = back * glm::vec4(x, y, z, 1);
    return glm::vec3(point) / point.w;
  };
  for (const float x : {-1.0f, 1.0f}) {
    for (const float y : {-1.0f, 1.0f}) {
      const glm::vec3 near = at(x, y, -1), far = at(x, y, 1);
      for (const float height : {0.0f, kHighest}) {
        const float part = glm::clamp((near.y - height) / std::max(near.y - far.y, 1e-3f), 0.0f, 1.0f);
        const glm::vec3 seen = glm::vec3(turn_ * glm::vec4(glm::mix(near, far, part), 1));
        least_ = glm::min(least_, seen);
        greatest_ = glm::max(greatest_, seen);
      }
    }
  }
  // Whole steps in size and place: while the camera only moves, every texel keeps its spot on the ground.
  const glm::vec2 wanted = glm::ceil((glm::vec2(greatest_) - glm::vec2(least_)) / 2.0f) * 2.0f + 1.0f;
  const float texel = std::max(kTexel, std::max(wanted.x, wanted.y) / static_cast<float>(kSize));
  used_ = glm::min(glm::ivec2(glm::ceil(wanted / texel)), kSize);
  const glm::vec2 corner = glm::floor(glm::vec2(least_) / texel) * texel;
  least_ = {corner, least_.z - kTowardSun};
  greatest_ = {corner + glm::vec2(used_) * texel, greatest_.z + 1};
  matrix_ = glm::orthoLH_NO(least_.x, greatest_.x, least_.y, greatest_.y, least_.z, greatest_.z) * turn_;
}

bool ShadowMap::Sees(const Visual::Sphere& sphere) const {
  const glm::vec3 middle = glm::vec3(turn_ * glm::vec4(sphere.middle, 1));
  return glm::all(glm::greaterThan(middle + sphere.radius, least_)) &&
         glm::all(glm::lessThan(middle - sphere.radius, greatest_));
}

void ShadowMap::Begin() {
  if (life_ != Window::Life()) {
    life_ = Window::Life();
    glGenTextures(1, &texture_);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, kSize, kSize);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &framebuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_, 0);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
  glViewport(0, 0, used_.x, used_.y);
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, 0, used_.x, used_.y);
  glClear(GL_DEPTH_BUFFER_BIT);
  glDisable(GL_SCISSOR_TEST);
}

void ShadowMap::BindTexture(int unit) const {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture_);
  glActiveTexture(GL_TEXTURE0);
}

}  // namespace engine
