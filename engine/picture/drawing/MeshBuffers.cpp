#include "engine/picture/drawing/MeshBuffers.h"

#include <epoxy/gl.h>

#include "engine/picture/Window.h"
#include "engine/picture/shapes/Mesh.h"

namespace engine {

MeshBuffers::~MeshBuffers() {
  Drop();
}

bool MeshBuffers::AreFilled() const {
  return vertexArray_ != 0 && life_ == Window::Life();
}

void MeshBuffers::Drop() {
  if (AreFilled()) {
    glDeleteVertexArrays(1, &vertexArray_);
    glDeleteBuffers(2, buffers_);
  }
  vertexArray_ = 0;
}

void MeshBuffers::Fill(const Mesh& mesh) {
  Drop();
  life_ = Window::Life();
  indexCount_ = static_cast<int>(mesh.indices.size());
  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  glGenBuffers(2, buffers_);
  const auto fill = [&](GLenum kind, unsigned buffer, const auto& items) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(items.size() * sizeof items[0]), items.data(), GL_STATIC_DRAW);
  };
  fill(GL_ARRAY_BUFFER, buffers_[0], mesh.vertices);
  fill(GL_ELEMENT_ARRAY_BUFFER, buffers_[1], mesh.indices);
  DescribeVertices(sizeof(Mesh::Vertex));
}

void MeshBuffers::DescribeVertices(int distance) {
  using Vertex = Mesh::Vertex;
  const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
  for (GLuint place = 0; place < 4; ++place) glEnableVertexAttribArray(place);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, distance, at(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 4, GL_BYTE, GL_TRUE, distance, at(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, distance, at(offsetof(Vertex, color)));
  glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, distance, at(offsetof(Vertex, slot)));
}

int MeshBuffers::Draw(int copies, int number) const {
  glBindVertexArray(vertexArray_);
  glVertexAttribI4ui(kNumberPlace, static_cast<GLuint>(number), 0, 0, 0);
  glDrawElementsInstanced(GL_TRIANGLES, indexCount_, GL_UNSIGNED_INT, nullptr, copies);
  return indexCount_ / 3 * copies;
}

}  // namespace engine
