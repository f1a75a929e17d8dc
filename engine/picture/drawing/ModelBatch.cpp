#include "engine/picture/drawing/ModelBatch.h"

#include <algorithm>
#include <bit>
#include <future>
#include <set>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "engine/base/Worker.h"
#include "engine/picture/Model.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/JointCalls.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/drawing/SharedMeshes.h"
#include "engine/scene/Workshop.h"

namespace engine {
namespace {

PerRun<std::vector<ModelBatch*>> all;
PerRun<std::set<int>> freeNumbers;
PerRun<std::unordered_map<std::string, std::shared_ptr<ModelBatch>>> named;
PerRun<std::set<std::pair<std::string, Recipe::Level>>> ordered;

PerRun<Worker> foundry;  // works out meshes, in the order in which they are wanted

int TakeNumber() {
  if (freeNumbers->empty()) return static_cast<int>(all->size());
  return freeNumbers->extract(freeNumbers->begin()).value();
}

}  // namespace

std::shared_ptr<ModelBatch> ModelBatch::Get(const std::string& model) {
  auto& batch = (*named)[model];
  if (!batch) {
    try {
      const auto recipe = Recipe::Get(model);
      batch = std::make_shared<ModelBatch>(recipe, recipe->Build());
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
  const auto mesh = std::make_shared<std::future<Mesh>>();
  const bool isFirst = level == Recipe::Level::World && !named->contains(model);
  if (isFirst || (Window::IsOpen() && level != Recipe::Level::World)) {
    *mesh = foundry->Do([=] { return recipe->Build(level); });
  }
  const auto take = [=] {
    if (isFirst && !named->contains(model))
      named->emplace(model, std::make_shared<ModelBatch>(recipe, mesh->get()));
    if (!Window::IsOpen()) return;
    const auto batch = Get(model);
    if (!isFirst && mesh->valid()) batch->made_[static_cast<size_t>(level)] = mesh->get();
    batch->Prepare(level);
  };
  Workshop::Order(static_cast<int>(recipe->pieces.size()), take, [=] {
    return !mesh->valid() || mesh->wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  });
}

const std::vector<ModelBatch*>& ModelBatch::All() {
  return *all;
}

ModelBatch::ModelBatch(std::shared_ptr<const Recipe> recipe, Mesh mesh) : ModelBatch(std::move(mesh)) {
  recipe_ = std::move(recipe);
}

int ModelBatch::NumberEnd() {
  return static_cast<int>(all->size() + freeNumbers->size());
}

ModelBatch::ModelBatch(Mesh mesh) : number_(TakeNumber()), mesh_(std::move(mesh)) {
  all->push_back(this);
}

ModelBatch::~ModelBatch() {
  std::erase(*all, this);
  freeNumbers->insert(number_);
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

void ModelBatch::Write(Records& records, int table) {
  const int first = records.Count();
  const int firstInView = first + static_cast<int>(seen_[ShadowOnly].size()) * Stride();
  records.Set(table + number_, glm::uvec4(first, firstInView, Stride(), 0));
  for (const auto& models : seen_) {
    for (const Model* model : models) WriteRecord(*model, records);
  }
}

void ModelBatch::WriteRecord(const Model& model, Records& records) {
  const auto& colors = model.colors_;
  records.Add(glm::uvec4(colors[0], colors[1], colors[2], colors[3]));
  records.Add(glm::uvec4(colors[4], colors[5], colors[6], colors[7]));
  records.Add(glm::uvec4(std::bit_cast<uint32_t>(model.Alpha), 0, 0, 0));
  model.WriteParts(parts_);
  for (const glm::mat4& part : parts_) records.Add(part);
}

void ModelBatch::DrawShadows(JointCalls& calls, Picture::Cost& cost) {
  JoinOrDraw(Recipe::Level::Shadow, seen_[ShadowOnly].size() + seen_[Both].size(), calls, cost);
}

void ModelBatch::DrawView(Recipe::Level level, JointCalls& calls, Picture::Cost& cost) {
  JoinOrDraw(level, seen_[Both].size() + seen_[ViewOnly].size(), calls, cost);
}

void ModelBatch::JoinOrDraw(Recipe::Level level, size_t copies, JointCalls& calls, Picture::Cost& cost) {
  constexpr float kBroad = 6;
  const int count = static_cast<int>(copies);
  if (!IsShared(level)) return Draw(level, count, cost);
  calls.Add(ShareTriangles(level), count, mesh_.bounds.Radius() > kBroad);
}

void ModelBatch::Draw(Recipe::Level level, int copies, Picture::Cost& cost) {
  cost.triangles += FillBuffers(level).Draw(copies, number_);
  ++cost.drawCalls;
}

void ModelBatch::Prepare(Recipe::Level level) {
  if (IsShared(level)) {
    ShareTriangles(level);
  } else {
    FillBuffers(level);
  }
}

const Mesh& ModelBatch::MeshOf(Recipe::Level level) {
  if (level == Recipe::Level::World) return mesh_;
  auto& made = made_[static_cast<size_t>(level)];
  if (!made) made = recipe_->Build(level);
  return *made;
}

const std::vector<uint32_t>& ModelBatch::ShareTriangles(Recipe::Level level) {
  const auto place = static_cast<size_t>(level);
  if (sharedLife_[place] != Window::Life()) {
    shared_[place] = SharedMeshes::Instance().Add(MeshOf(level), number_);
    made_[place].reset();
    sharedLife_[place] = Window::Life();
  }
  return shared_[place];
}

MeshBuffers& ModelBatch::FillBuffers(Recipe::Level level) {
  if (!recipe_) level = Recipe::Level::World;
  MeshBuffers& buffers = buffers_[static_cast<size_t>(level)];
  if (!buffers.AreFilled() || isStale_) {
    buffers.Fill(MeshOf(level));
    made_[static_cast<size_t>(level)].reset();
    isStale_ = false;
  }
  return buffers;
}

}  // namespace engine
