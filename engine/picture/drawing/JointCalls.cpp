#include "engine/picture/drawing/JointCalls.h"

#include <epoxy/gl.h>

#include "engine/picture/Window.h"
#include "engine/picture/drawing/SharedMeshes.h"

namespace engine {

JointCalls::~JointCalls() {
  if (life_ != Window::Life()) return;
  for (const auto& [sort, call] : calls_) glDeleteBuffers(1, &call.buffer);
}

void JointCalls::Clear() {
  for (auto& [sort, call] : calls_) call.kinds.clear();
}

void JointCalls::Add(const std::vector<uint32_t>& triangles, int copies, bool isBroad) {
  calls_[{isBroad, copies}].kinds.push_back(&triangles);
}

void JointCalls::Draw(Picture::Cost& cost) {
  FollowWindow();
  SharedMeshes::Instance().Bind();
  for (auto& [sort, call] : calls_) {
    if (call.kinds.empty()) continue;
    Write(call);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(call.cornerNum), GL_UNSIGNED_INT, nullptr,
                            sort.copies);
    cost.triangles += static_cast<int>(call.cornerNum) / 3 * sort.copies;
    ++cost.drawCalls;
  }
}

// The buffers went with the window that they were made in.
void JointCalls::FollowWindow() {
  if (std::exchange(life_, Window::Life()) == Window::Life()) return;
  for (auto& [sort, call] : calls_) {
    call.written.clear();
    call.buffer = 0;
  }
}

void JointCalls::Write(Call& call) {
  if (!call.buffer) glGenBuffers(1, &call.buffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, call.buffer);
  if (call.kinds == call.written) return;
  call.written = call.kinds;
  corners_.clear();
  for (const auto* triangles : call.kinds) {
    corners_.insert(corners_.end(), triangles->begin(), triangles->end());
  }
  call.cornerNum = corners_.size();
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners_.size() * sizeof(uint32_t)),
               corners_.data(), GL_STREAM_DRAW);
}

}  // namespace engine
