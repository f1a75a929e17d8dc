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
  // The number is that of its kind. Returns how many triangles there are.
  int Draw(int copies, int number = 0) const;

  // Where the shaders look for a corner's kind, behind what they find in a Mesh::Vertex.
  static constexpr unsigned kNumberPlace = 4;
  // Of the buffer that is bound, whose vertices lie that far from each other.
  static void DescribeVertices(int distance);

 private:
  void Drop();

  unsigned vertexArray_ = 0;
  unsigned buffers_[2] = {0, 0};
  int indexCount_ = 0;
  int life_ = 0;
};

}  // namespace engine
