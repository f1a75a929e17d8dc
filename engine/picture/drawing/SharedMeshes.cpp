#include "engine/picture/drawing/SharedMeshes.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/MeshBuffers.h"
#include "engine/picture/shapes/Mesh.h"

namespace engine {
namespace {

struct Corner {
  Mesh::Vertex vertex;
  uint32_t number;
};

PerRun<SharedMeshes> shared;

}  // namespace

SharedMeshes& SharedMeshes::Instance() {
  return *shared;
}

SharedMeshes::~SharedMeshes() {
  if (!vertexArray_ || life_ != Window::Life()) return;
  glDeleteVertexArrays(1, &vertexArray_);
  glDeleteBuffers(1, &corners_);
}

std::vector<uint32_t> SharedMeshes::Add(const Mesh& mesh, int number) {
  std::vector<Corner> added;
  for (const Mesh::Vertex& vertex : mesh.vertices) added.push_back({vertex, static_cast<uint32_t>(number)});
  MakeRoom(static_cast<int>(added.size()));
  glBindBuffer(GL_ARRAY_BUFFER, corners_);
  glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(cornerNum_ * sizeof(Corner)),
                  static_cast<GLsizeiptr>(added.size() * sizeof(Corner)), added.data());
  std::vector<uint32_t> triangles(mesh.indices);
  for (uint32_t& corner : triangles) corner += static_cast<uint32_t>(cornerNum_);
  cornerNum_ += static_cast<int>(added.size());
  return triangles;
}

void SharedMeshes::MakeRoom(int cornerNum) {
  constexpr int kLeastRoom = 1 << 16;
  if (life_ != Window::Life()) {
    life_ = Window::Life();
    room_ = cornerNum_ = 0;
    glGenVertexArrays(1, &vertexArray_);
  }
  const int needed = cornerNum_ + cornerNum;
  if (needed > room_) MoveTo(std::max({kLeastRoom, room_ * 2, needed}));
}

// A buffer can't grow: what is in the former one is copied.
void SharedMeshes::MoveTo(int room) {
  const unsigned former = room_ > 0 ? corners_ : 0;
  room_ = room;
  glGenBuffers(1, &corners_);
  glBindBuffer(GL_ARRAY_BUFFER, corners_);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(room_ * sizeof(Corner)), nullptr, GL_STATIC_DRAW);
  if (former) {
    glBindBuffer(GL_COPY_READ_BUFFER, former);
    glCopyBufferSubData(GL_COPY_READ_BUFFER, GL_ARRAY_BUFFER, 0, 0,
                        static_cast<GLsizeiptr>(cornerNum_ * sizeof(Corner)));
    glDeleteBuffers(1, &former);
  }
  glBindVertexArray(vertexArray_);
  MeshBuffers::DescribeVertices(sizeof(Corner));
  glEnableVertexAttribArray(MeshBuffers::kNumberPlace);
  glVertexAttribIPointer(MeshBuffers::kNumberPlace, 1, GL_UNSIGNED_INT, sizeof(Corner),
                         reinterpret_cast<const void*>(offsetof(Corner, number)));
}

void SharedMeshes::Bind() const {
  glBindVertexArray(vertexArray_);
}

}  // namespace engine
