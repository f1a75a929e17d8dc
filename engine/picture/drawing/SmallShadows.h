#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/picture/drawing/MeshBuffers.h"

namespace engine {

class Model;
class Records;
class Shader;

// Small things throw the shadow of a ball as big as they are. Nobody can tell, and one call draws those of
// all kinds together.
class SmallShadows {
 public:
  static bool Takes(const Model& model);

  void Clear() { models_.clear(); }
  void Add(const Model& model) { models_.push_back(&model); }
  bool IsEmpty() const { return models_.empty(); }
  void Write(const glm::vec3& toSun, Records& records);
  // Returns the number of triangles.
  int Draw(const Shader& shader);

 private:
  std::vector<const Model*> models_;
  MeshBuffers ball_;
  int firstRecord_ = 0;
};

}  // namespace engine
