#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/picture/Picture.h"
#include "engine/picture/drawing/MeshBuffers.h"
#include "engine/picture/shapes/Recipe.h"

namespace engine {

class JointCalls;
class Model;
class Records;

// A mesh with all the models that show it in the picture being drawn.
class ModelBatch {
 public:
  // Made once a run. Throws a ContentError.
  static std::shared_ptr<ModelBatch> Get(const std::string& model);
  // Has it made before somebody wants it.
  static void Order(const std::string& model, Recipe::Level level);
  static const std::vector<ModelBatch*>& All();
  // None that any of them has is as high.
  static int NumberEnd();

  ModelBatch(std::shared_ptr<const Recipe> recipe, Mesh mesh);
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
  // Into the table goes where the shaders find its first copies, at its number.
  void Write(Records& records, int table);
  // How many rows a record has.
  int Stride() const { return 3 + 3 * static_cast<int>(mesh_.parts.size()); }
  void WriteRecord(const Model& model, Records& records);
  int Number() const { return number_; }

  bool IsInView() const { return !seen_[Both].empty() || !seen_[ViewOnly].empty(); }
  bool CastsShadow() const { return !seen_[ShadowOnly].empty() || !seen_[Both].empty(); }
  // Those that others can be drawn with wait among the joint calls.
  void DrawShadows(JointCalls& calls, Picture::Cost& cost);
  void DrawView(Recipe::Level level, JointCalls& calls, Picture::Cost& cost);
  // In a call of their own.
  void Draw(Recipe::Level level, int copies, Picture::Cost& cost);

 private:
  // Models of one kind of sight stand together, so that both passes draw neighbours.
  enum Sight { ShadowOnly, Both, ViewOnly };

  // Portraits show few models, and so fine that nobody else could use them.
  bool IsShared(Recipe::Level level) const { return recipe_ && level != Recipe::Level::CloseUp; }
  void Prepare(Recipe::Level level);
  // Another than the world's only lasts until the graphics processor has it.
  const Mesh& MeshOf(Recipe::Level level);
  const std::vector<uint32_t>& ShareTriangles(Recipe::Level level);
  MeshBuffers& FillBuffers(Recipe::Level level);
  void JoinOrDraw(Recipe::Level level, size_t copies, JointCalls& calls, Picture::Cost& cost);

  const int number_;
  std::shared_ptr<const Recipe> recipe_;  // none when the mesh was written by hand
  Mesh mesh_;
  // All by level.
  std::array<std::optional<Mesh>, 3> made_;      // but not yet taken by the graphics processor
  std::array<MeshBuffers, 3> buffers_;           // for calls of its own
  std::array<std::vector<uint32_t>, 3> shared_;  // triangles, for joint calls
  std::array<int, 3> sharedLife_{};              // of the window that these are shared in
  bool isStale_ = false;
  std::array<std::vector<const Model*>, 3> seen_;
  std::vector<glm::mat4> parts_;  // of the model being written, kept for its memory only
};

}  // namespace engine
