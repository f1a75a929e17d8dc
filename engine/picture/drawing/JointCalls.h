#pragma once

#include <cstdint>
#include <map>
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

  void Clear();
  // The triangles are those that SharedMeshes counts. What is broad lies below the rest or behind it, and
  // costs less when it comes last.
  void Add(const std::vector<uint32_t>& triangles, int copies, bool isBroad);
  void Draw(Picture::Cost& cost);

 private:
  struct Sort {
    bool isBroad;
    int copies;
    auto operator<=>(const Sort&) const = default;
  };
  using Kinds = std::vector<const std::vector<uint32_t>*>;
  // A call has a buffer of its own: as somebody comes into view or goes, only few of them change.
  struct Call {
    Kinds kinds;
    Kinds written;  // what the buffer has
    size_t cornerNum = 0;
    unsigned buffer = 0;
  };

  void FollowWindow();
  void Write(Call& call);

  std::map<Sort, Call> calls_;
  std::vector<uint32_t> corners_;  // kept for its memory only
  int life_ = 0;
};

}  // namespace engine
