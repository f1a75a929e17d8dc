#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/picture/drawing/MeshBuffers.h"

namespace engine {

class Model;
class Records;

// Small things throw the shadow of a ball as big as they are. Nobody can tell, and one call draws those of
// all kinds together.
class SmallShadows {
 public:
  static bool Takes(const Model& model);

  void Clear() { models_.clear(); }
  void Add(const Model& model) { models_.push_back(&model); }
  bool IsEmpty() const { return models_.empty(); }
  void Write(const glm::vec3& toSun, Records& records);
  // Where the shaders find out about them, instead of in the table of all kinds.
  int Table() const { return table_; }
  // Returns the number of triangles.
  int Draw();

 private:
  std::vector<const Model*> models_;
  MeshBuffers ball_;
  int table_ = 0;
};

}  // namespace engine
