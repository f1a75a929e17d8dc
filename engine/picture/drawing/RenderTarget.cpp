#include "engine/picture/drawing/RenderTarget.h"

#include <epoxy/gl.h>

#include "engine/picture/Texture.h"
#include "engine/picture/Window.h"

namespace engine {

RenderTarget::RenderTarget(glm::ivec2 size, int samples)
    : size_(size), samples_(samples), life_(Window::Life()) {
  glGenFramebuffers(1, &framebuffer_);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
  const auto add = [&](unsigned& buffer, GLenum format, GLenum place) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  };
  add(color_, GL_RGBA8, GL_COLOR_ATTACHMENT0);
  add(depth_, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
}

RenderTarget::~RenderTarget() {
  if (life_ != Window::Life()) return;
  glDeleteFramebuffers(1, &framebuffer_);
  glDeleteFramebuffers(1, &textureFramebuffer_);
  glDeleteRenderbuffers(1, &color_);
  glDeleteRenderbuffers(1, &depth_);
}

bool RenderTarget::Fits(glm::ivec2 size, int samples) const {
  return size == size_ && samples == samples_ && life_ == Window::Life();
}

void RenderTarget::Bind() const {
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
  glViewport(0, 0, size_.x, size_.y);
}

// Phones keep the picture on the chip until then: what isn't wanted any more need not be written out.
void RenderTarget::Copy() const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer_);
  const GLenum depth = GL_DEPTH_ATTACHMENT, color = GL_COLOR_ATTACHMENT0;
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &depth);
  glBlitFramebuffer(0, 0, size_.x, size_.y, 0, 0, size_.x, size_.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &color);
}

void RenderTarget::CopyTo(const Texture& texture) const {
  if (textureFramebuffer_ == 0) glGenFramebuffers(1, &textureFramebuffer_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, textureFramebuffer_);
  glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Id(), 0);
  Copy();
}

}  // namespace engine
