#include "engine/picture/drawing/FlatPainter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <glm/packing.hpp>

#include "engine/picture/Camera.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/drawing/FlatShaders.h"
#include "engine/picture/drawing/WorldShaders.h"

namespace engine {
namespace {

constexpr int kRecordsUnit = 1, kPictureUnit = 4;
constexpr int kSpriteRows = 6;
constexpr int kParticleRows = 2;

const Sprite* OutermostOf(const Sprite& sprite) {
  const Sprite* outermost = &sprite;
  for (const SceneObject* above = sprite.Owner().Parent(); above; above = above->Parent()) {
    if (const auto* holder = above->Find<Sprite>()) outermost = holder;
  }
  return outermost;
}

}  // namespace

FlatPainter::FlatPainter()
    : spriteShader_(std::string(kRecordReader) + kSpriteVertex, kSpriteFragment),
      particleShader_(std::string(kRecordReader) + kParticleVertex, kParticleFragment) {
  glGenVertexArrays(1, &noVertices_);
}

void FlatPainter::Clear() {
  sprites_.clear();
  particles_.clear();
}

void FlatPainter::Write(const Camera& camera, Records& records) {
  right_ = camera.Owner().Right();
  up_ = camera.Owner().Up();
  const glm::vec3 along = camera.Owner().Forward();
  for (Placed& placed : sprites_) {
    placed.outermost = OutermostOf(*placed.sprite);
    placed.distance = glm::dot(placed.outermost->Owner().Position(), along);
  }
  std::ranges::stable_sort(sprites_, [](const Placed& a, const Placed& b) {
    if (a.sprite->OnTop != b.sprite->OnTop) return b.sprite->OnTop;
    if (a.outermost != b.outermost) return a.distance > b.distance;
    return a.sprite->Order < b.sprite->Order;
  });
  for (Placed& placed : sprites_) {
    placed.record = records.Count();
    WriteSprite(*placed.sprite, camera, records);
  }
  particleRecord_ = records.Count();
  for (Particles* particles : particles_) WriteParticles(*particles, records);
  particleCount_ = (records.Count() - particleRecord_) / kParticleRows;
}

void FlatPainter::WriteSprite(const Sprite& sprite, const Camera& camera, Records& records) const {
  const SceneObject& object = sprite.Owner();
  glm::mat4 matrix = object.Matrix();
  if (sprite.Faces == Facing::Camera) {
    const glm::vec3 scale = object.Scale();
    matrix[0] = glm::vec4(right_ * scale.x, 0);
    matrix[1] = glm::vec4(up_ * scale.y, 0);
    matrix[2] = glm::vec4(camera.Owner().Forward(), 0);
  }
  // Those that lie on something, or on each other, come a little nearer.
  constexpr float kStep = 0.012f;
  matrix[3] -= glm::vec4(camera.Owner().Forward() * (kStep * static_cast<float>(sprite.Order + 8)), 0);
  records.Add(matrix);
  const auto pack = [](const glm::vec4& numbers) { return std::bit_cast<glm::uvec4>(numbers); };
  records.Add(pack({sprite.Size, sprite.Pivot}));
  records.Add(pack(sprite.TextureArea()));
  const Color& tint = sprite.Tint;
  records.Add(glm::uvec4(PackColor(tint.r, tint.g, tint.b, tint.a * sprite.Alpha),
                         glm::packHalf2x16({sprite.Rounding, sprite.Softness}), sprite.GetTexture() ? 1u : 0u,
                         0));
}

void FlatPainter::WriteParticles(Particles& particles, Records& records) {
  for (const Particles::Flying& one : particles.InTheAir()) {
    const float part = one.age / one.life;
    const float size = glm::mix(particles.Size, particles.EndSize, part) * one.size;
    const float shown = std::min(1.0f, (1 - part) * 2.5f);
    records.Add(std::bit_cast<glm::uvec4>(glm::vec4(one.place, size)));
    records.Add(glm::uvec4(one.color, static_cast<uint32_t>(particles.Look),
                           std::bit_cast<uint32_t>(one.turn + one.age * 5), std::bit_cast<uint32_t>(shown)));
  }
}

void FlatPainter::Draw(const glm::mat4& view, Picture::Cost& cost) {
  if (sprites_.empty() && particleCount_ == 0) return;
  glBindVertexArray(noVertices_);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthMask(GL_FALSE);
  DrawSprites(view, cost);
  if (particleCount_ > 0) {
    particleShader_.Use();
    particleShader_.Set("view", view);
    particleShader_.Set("first", particleRecord_);
    particleShader_.Set("stride", kParticleRows);
    particleShader_.Set("right", right_);
    particleShader_.Set("up", up_);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, particleCount_);
    cost.triangles += 2 * particleCount_;
    ++cost.drawCalls;
  }
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
  glEnable(GL_CULL_FACE);
}

// Neighbours that share a texture, or need none, go in one call.
void FlatPainter::DrawSprites(const glm::mat4& view, Picture::Cost& cost) {
  spriteShader_.Use();
  spriteShader_.Set("records", kRecordsUnit);
  spriteShader_.Set("view", view);
  spriteShader_.Set("stride", kSpriteRows);
  spriteShader_.Set("picture", kPictureUnit);
  for (size_t from = 0; from < sprites_.size();) {
    const bool isOnTop = sprites_[from].sprite->OnTop;
    const Texture* texture = nullptr;
    size_t to = from;
    for (; to < sprites_.size() && sprites_[to].sprite->OnTop == isOnTop; ++to) {
      const Texture* own = sprites_[to].sprite->GetTexture();
      if (texture && own && own != texture) break;
      if (own) texture = own;
    }
    if (texture) {
      glActiveTexture(GL_TEXTURE0 + kPictureUnit);
      glBindTexture(GL_TEXTURE_2D, texture->Id());
      glActiveTexture(GL_TEXTURE0);
    }
    if (isOnTop) glDisable(GL_DEPTH_TEST);
    spriteShader_.Set("first", sprites_[from].record);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(to - from));
    if (isOnTop) glEnable(GL_DEPTH_TEST);
    cost.triangles += 2 * static_cast<int>(to - from);
    ++cost.drawCalls;
    from = to;
  }
}

}  // namespace engine
