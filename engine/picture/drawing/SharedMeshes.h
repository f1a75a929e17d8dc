#pragma once

#include <cstdint>
#include <vector>

namespace engine {

struct Mesh;

// The meshes of many kinds of models in one place on the graphics processor. Each corner knows the number of
// its kind, so that one call can draw several.
class SharedMeshes {
 public:
  static SharedMeshes& Instance();

  SharedMeshes() = default;
  ~SharedMeshes();
  SharedMeshes(const SharedMeshes&) = delete;
  SharedMeshes& operator=(const SharedMeshes&) = delete;

  // Returns the corners of its triangles as they are counted here, for as long as the window stays open.
  std::vector<uint32_t> Add(const Mesh& mesh, int number);
  // What is drawn next are triangles of these.
  void Bind() const;

 private:
  void MakeRoom(int cornerNum);
  void MoveTo(int room);

  unsigned vertexArray_ = 0;
  unsigned corners_ = 0;
  int room_ = 0;
  int cornerNum_ = 0;
  int life_ = 0;
};

}  // namespace engine
