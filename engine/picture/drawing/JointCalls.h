#pragma once

#include <cstdint>
#include <vector>

#include "engine/picture/Picture.h"

namespace engine {

// Draws models of many kinds with few calls: kinds of which there are equally many go together.
class JointCalls {
 public:
  JointCalls() = default;
  ~JointCalls();
  JointCalls(const JointCalls&) = delete;
  JointCalls& operator=(const JointCalls&) = delete;

  void Clear() { kinds_.clear(); }
  // The triangles are those that SharedMeshes counts. What is broad lies below the rest or behind it, and
  // costs less when it comes last.
  void Add(const std::vector<uint32_t>& triangles, int copies, bool isBroad);
  void Draw(Picture::Cost& cost);

 private:
  struct Kind {
    const std::vector<uint32_t>* triangles;
    int copies;
    bool isBroad;
    bool operator==(const Kind&) const = default;
    bool GoesWith(const Kind& other) const { return copies == other.copies && isBroad == other.isBroad; }
  };

  void WriteTriangles();

  std::vector<Kind> kinds_;
  std::vector<Kind> written_;  // what the buffer has; most pictures show the same as the one before
  std::vector<uint32_t> corners_;
  unsigned buffer_ = 0;
  int life_ = 0;
};

}  // namespace engine
