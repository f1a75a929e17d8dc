#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/picture/drawing/MeshBuffers.h"
#include "engine/picture/shapes/Recipe.h"

namespace engine {

class Model;
class Records;
class Shader;

// A mesh with all the models that show it in the picture being drawn.
class ModelBatch {
 public:
  // Made once a run. Throws a ContentError.
  static std::shared_ptr<ModelBatch> Get(const std::string& model);
  // Has it made before somebody wants it.
  static void Order(const std::string& model, Recipe::Level level);
  static const std::vector<ModelBatch*>& All();

  explicit ModelBatch(std::shared_ptr<const Recipe> recipe);
  explicit ModelBatch(Mesh mesh);
  ~ModelBatch();
  ModelBatch(const ModelBatch&) = delete;
  ModelBatch& operator=(const ModelBatch&) = delete;

  const Mesh& GetMesh() const { return mesh_; }
  Mesh& Edit() { return mesh_; }
  // The graphics processor gets the changed mesh before the next picture.
  void Rewrite();

  void Clear();
  void Add(const Model& model, bool isInView, bool castsShadow);
  void Write(Records& records);
  // How many rows a record has.
  int Stride() const { return 3 + 3 * static_cast<int>(mesh_.parts.size()); }
  void WriteRecord(const Model& model, Records& records);

  bool IsInView() const { return !seen_[Both].empty() || !seen_[ViewOnly].empty(); }
  bool CastsShadow() const { return !seen_[ShadowOnly].empty() || !seen_[Both].empty(); }
  // Each is one call; they return the number of triangles.
  int DrawShadows(const Shader& shader);
  int DrawView(const Shader& shader, Recipe::Level level);
  // One of those that are see-through.
  int DrawSingle(const Shader& shader, Recipe::Level level, int record);

 private:
  // Models of one kind of sight stand together, so that both passes draw neighbours.
  enum Sight { ShadowOnly, Both, ViewOnly };

  MeshBuffers& FillBuffers(Recipe::Level level);
  int Draw(const Shader& shader, Recipe::Level level, int record, size_t count);

  std::shared_ptr<const Recipe> recipe_;  // none when the mesh was written by hand
  Mesh mesh_;
  std::array<MeshBuffers, 3> buffers_;  // by level
  bool isStale_ = false;
  std::array<std::vector<const Model*>, 3> seen_;
  int firstRecord_ = 0;
  std::vector<glm::mat4> parts_;  // of the model being written, kept for its memory only
};

}  // namespace engine
