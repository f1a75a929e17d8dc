#include "engine/picture/drawing/ModelBatch.h"

#include <algorithm>
#include <bit>
#include <set>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "engine/picture/Model.h"
#include "engine/picture/Shader.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/Records.h"
#include "engine/scene/Workshop.h"

namespace engine {
namespace {

PerRun<std::vector<ModelBatch*>> all;
PerRun<std::unordered_map<std::string, std::shared_ptr<ModelBatch>>> named;
PerRun<std::set<std::pair<std::string, Recipe::Level>>> ordered;

}  // namespace

std::shared_ptr<ModelBatch> ModelBatch::Get(const std::string& model) {
  auto& batch = (*named)[model];
  if (!batch) {
    try {
      batch = std::make_shared<ModelBatch>(Recipe::Get(model));
    } catch (...) {
      named->erase(model);
      throw;
    }
  }
  return batch;
}

// Without a window nothing is made for drawing, but all takes as many frames.
void ModelBatch::Order(const std::string& model, Recipe::Level level) {
  const auto recipe = Recipe::Get(model);
  if (!ordered->emplace(model, level).second) return;
  Workshop::Order(static_cast<int>(recipe->pieces.size()), [=] {
    if (Window::IsOpen()) {
      Get(model)->FillBuffers(level);
    } else if (level == Recipe::Level::World) {
      Get(model);
    }
  });
}

const std::vector<ModelBatch*>& ModelBatch::All() {
  return *all;
}

ModelBatch::ModelBatch(std::shared_ptr<const Recipe> recipe) : ModelBatch(recipe->Build()) {
  recipe_ = std::move(recipe);
}

ModelBatch::ModelBatch(Mesh mesh) : mesh_(std::move(mesh)) {
  all->push_back(this);
}

ModelBatch::~ModelBatch() {
  std::erase(*all, this);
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
  for (const auto& models : seen_) {
    for (const Model* model : models) WriteRecord(*model, records);
  }
}

void ModelBatch::WriteRecord(const Model& model, Records& records) {
  const auto& colors = model.colors_;
  records.Add(glm::uvec4(colors[0], colors[1], colors[2], colors[3]));
  records.Add(glm::uvec4(colors[4], colors[5], colors[6], colors[7]));
  const Color tint = model.CurrentTint();
  records.Add(
      glm::uvec4(PackColor(tint.r, tint.g, tint.b, tint.a), std::bit_cast<uint32_t>(model.Alpha), 0, 0));
  model.WriteParts(parts_);
  for (const glm::mat4& part : parts_) records.Add(part);
}

int ModelBatch::DrawShadows(const Shader& shader) {
  return Draw(shader, Recipe::Level::Shadow, firstRecord_, seen_[ShadowOnly].size() + seen_[Both].size());
}

int ModelBatch::DrawView(const Shader& shader, Recipe::Level level) {
  return Draw(shader, level, firstRecord_ + static_cast<int>(seen_[ShadowOnly].size()) * Stride(),
              seen_[Both].size() + seen_[ViewOnly].size());
}

int ModelBatch::DrawSingle(const Shader& shader, Recipe::Level level, int record) {
  return Draw(shader, level, record, 1);
}

MeshBuffers& ModelBatch::FillBuffers(Recipe::Level level) {
  if (!recipe_) level = Recipe::Level::World;
  MeshBuffers& buffers = buffers_[static_cast<size_t>(level)];
  if (!buffers.AreFilled() || isStale_) {
    buffers.Fill(level == Recipe::Level::World ? mesh_ : recipe_->Build(level));
    isStale_ = false;
  }
  return buffers;
}

int ModelBatch::Draw(const Shader& shader, Recipe::Level level, int record, size_t count) {
  const MeshBuffers& buffers = FillBuffers(level);
  shader.Set("first", record);
  shader.Set("stride", Stride());
  return buffers.Draw(static_cast<int>(count));
}

}  // namespace engine
