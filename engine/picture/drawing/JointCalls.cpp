#include "engine/picture/drawing/JointCalls.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <tuple>

#include "engine/picture/Window.h"
#include "engine/picture/drawing/SharedMeshes.h"

namespace engine {

JointCalls::~JointCalls() {
  if (buffer_ && life_ == Window::Life()) glDeleteBuffers(1, &buffer_);
}

void JointCalls::Add(const std::vector<uint32_t>& triangles, int copies, bool isBroad) {
  kinds_.push_back({&triangles, copies, isBroad});
}

void JointCalls::Draw(Picture::Cost& cost) {
  if (kinds_.empty()) return;
  std::ranges::stable_sort(kinds_, {},
                           [](const Kind& kind) { return std::tuple(kind.isBroad, kind.copies); });
  SharedMeshes::Instance().Bind();
  WriteTriangles();
  size_t from = 0;
  for (auto kind = kinds_.begin(); kind != kinds_.end();) {
    const Kind first = *kind;
    size_t cornerNum = 0;
    for (; kind != kinds_.end() && kind->GoesWith(first); ++kind) cornerNum += kind->triangles->size();
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(cornerNum), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(from * sizeof(uint32_t)), first.copies);
    from += cornerNum;
    cost.triangles += static_cast<int>(cornerNum) / 3 * first.copies;
    ++cost.drawCalls;
  }
}

void JointCalls::WriteTriangles() {
  const bool isNew = life_ != Window::Life();
  if (isNew) glGenBuffers(1, &buffer_);
  life_ = Window::Life();
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer_);
  if (!isNew && kinds_ == written_) return;
  written_ = kinds_;
  corners_.clear();
  for (const Kind& kind : kinds_) {
    corners_.insert(corners_.end(), kind.triangles->begin(), kind.triangles->end());
  }
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners_.size() * sizeof(uint32_t)),
               corners_.data(), GL_STREAM_DRAW);
}

}  // namespace engine
