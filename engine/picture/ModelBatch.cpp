/*
 * Keeps the mesh of a model on the graphics card and draws all the models that show it with one
 * call per pass. For each picture the lists are cleared, filled by Add, and turned into records by
 * Write; DrawShadows and DrawView then draw overlapping runs of these records. Write must come
 * before both, since it notes where the records begin. The mesh is uploaded by the first draw that
 * finds it stale or finds another window.
 */
#include "engine/picture/ModelBatch.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "engine/picture/Model.h"
#include "engine/picture/Recipe.h"
#include "engine/picture/Records.h"
#include "engine/picture/Shader.h"
#include "engine/picture/Window.h"

namespace engine {
namespace {

// Bare pointers that the constructor and the destructor keep up to date; `named` owns a share of
// its batches, so they outlive the models that show them.
PerRun<std::vector<ModelBatch*>> all;
PerRun<std::unordered_map<std::string, std::shared_ptr<ModelBatch>>> named;

}  // namespace

std::shared_ptr<ModelBatch> ModelBatch::Get(const std::string& model) {
  auto& batch = (*named)[model];
  if (!batch) {
    try {
      batch = std::make_shared<ModelBatch>(Recipe::Get(model)->Build());
    } catch (...) {
      // The lookup has already made an empty entry. `batch` refers into it and must not be touched
      // after this.
      named->erase(model);
      throw;
    }
  }
  return batch;
}

const std::vector<ModelBatch*>& ModelBatch::All() {
  return *all;
}

ModelBatch::ModelBatch(Mesh mesh) : mesh_(std::move(mesh)) {
  all->push_back(this);
}

ModelBatch::~ModelBatch() {
  std::erase(*all, this);
  Drop();
}

void ModelBatch::Rewrite() {
  mesh_.Measure();
  isStale_ = true;
}

void ModelBatch::Clear() {
  for (auto& models : seen_) models.clear();
}

void ModelBatch::Add(const Model& model, bool isInView, bool castsShadow) {
  if (isInView || castsShadow)
    seen_[!isInView ? ShadowOnly : castsShadow ? Both : ViewOnly].push_back(&model);
}

void ModelBatch::Write(Records& records) {
  firstRecord_ = records.Count();
  // The order of the groups lets both passes share the middle one. With 2 for shadow only, 3 for
  // both and 4 for view only, DrawShadows draws the first 5 records, and DrawView skips 2 and
  // draws 7.
  for (const auto& models : seen_) {
    for (const Model* model : models) WriteRecord(*model, records);
  }
}

void ModelBatch::WriteRecord(const Model& model, Records& records) {
  const auto& colors = model.colors_;
  // Three rows of numbers and then a matrix per part. This length must agree with Stride() and
  // with what the shader reads.
  records.Add(glm::uvec4(colors[0], colors[1], colors[2], colors[3]));
  records.Add(glm::uvec4(colors[4], colors[5], colors[6], colors[7]));
  const Color tint = model.CurrentTint();
  records.Add(
      glm::uvec4(PackColor(tint.r, tint.g, tint.b, tint.a), std::bit_cast<uint32_t>(model.Alpha), 0, 0));
  static std::vector<glm::mat4> parts;  // kept for its memory only
  model.WriteParts(parts);
  for (const glm::mat4& part : parts) records.Add(part);
}

int ModelBatch::DrawShadows(const Shader& shader) {
  return Draw(shader, firstRecord_, seen_[ShadowOnly].size() + seen_[Both].size());
}

int ModelBatch::DrawView(const Shader& shader) {
  return Draw(shader, firstRecord_ + static_cast<int>(seen_[ShadowOnly].size()) * Stride(),
              seen_[Both].size() + seen_[ViewOnly].size());
}

int ModelBatch::DrawSingle(const Shader& shader, int record) {
  return Draw(shader, record, 1);
}

int ModelBatch::Draw(const Shader& shader, int record, size_t count) {
  // A new window has none of the old one's buffers, so its life is compared as well.
  if (isStale_ || life_ != Window::Life()) Upload();
  glBindVertexArray(vertexArray_);
  shader.Set("first", record);
  shader.Set("stride", Stride());
  glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(mesh_.indices.size()), GL_UNSIGNED_INT, nullptr,
                          static_cast<GLsizei>(count));
  return mesh_.CountTriangles() * static_cast<int>(count);
}

void ModelBatch::Upload() {
  // Must come before life_ changes, because Drop compares it to learn whether the old buffers
  // belong to this window.
  Drop();
  isStale_ = false;
  life_ = Window::Life();
  glGenVertexArrays(1, &vertexArray_);
  // Bound before the buffers are filled: it remembers the index buffer and the attributes, so Draw
  // needs to bind nothing else.
  glBindVertexArray(vertexArray_);
  glGenBuffers(2, buffers_);
  const auto fill = [&](GLenum kind, unsigned buffer, const auto& items) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(items.size() * sizeof items[0]), items.data(), GL_STATIC_DRAW);
  };
  fill(GL_ARRAY_BUFFER, buffers_[0], mesh_.vertices);
  fill(GL_ELEMENT_ARRAY_BUFFER, buffers_[1], mesh_.indices);
  using Vertex = Mesh::Vertex;
  const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
  for (GLuint place = 0; place < 4; ++place) glEnableVertexAttribArray(place);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 4, GL_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
  // Four bytes from `slot` on, handed over as whole numbers and not as fractions, so the order of
  // the fields in Vertex matters.
  glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, slot)));
}

void ModelBatch::Drop() {
  // Names from an earlier window went with it, and the same numbers may now stand for something
  // else.
  if (vertexArray_ && life_ == Window::Life()) {
    glDeleteVertexArrays(1, &vertexArray_);
    glDeleteBuffers(2, buffers_);
  }
  vertexArray_ = 0;
}

}  // namespace engine
