#pragma once

namespace engine {

struct Mesh;

// A mesh on the graphics processor.
class MeshBuffers {
 public:
  MeshBuffers() = default;
  ~MeshBuffers();
  MeshBuffers(const MeshBuffers&) = delete;
  MeshBuffers& operator=(const MeshBuffers&) = delete;

  bool AreFilled() const;
  void Fill(const Mesh& mesh);
  // Returns the number of triangles.
  int Draw(int copies) const;

 private:
  void Drop();

  unsigned vertexArray_ = 0;
  unsigned buffers_[2] = {0, 0};
  int indexCount_ = 0;
  int life_ = 0;
};

}  // namespace engine
