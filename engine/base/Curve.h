#pragma once

#include <cstddef>
#include <initializer_list>
#include <vector>

namespace engine {

// A line through keys, smooth between them and level outside.
//
//   Curve pop{{0, 0}, {0.5f, 1.2f}, {1, 1}};
//   scale = pop.At(elapsed / duration);
class Curve {
 public:
  struct Key {
    float position = 0;
    float value = 0;
    float inTangent = 0;
    float outTangent = 0;
    bool isSmooth = true;  // the tangents follow the neighbours

    Key() = default;
    Key(float position, float value) : position(position), value(value) {}
    Key(float position, float value, float inTangent, float outTangent)
        : position(position), value(value), inTangent(inTangent), outTangent(outTangent), isSmooth(false) {}
    bool operator==(const Key&) const = default;
  };

  Curve() = default;
  Curve(std::initializer_list<Key> keys);

  // Replaces the key at the same position.
  void Add(const Key& key);
  const std::vector<Key>& Keys() const { return keys_; }
  bool IsEmpty() const { return keys_.empty(); }

  // Zero without keys.
  float At(float position) const;

  // Makes the curve level at each key.
  void Flatten();
  // Turns the tangents toward the line between the neighbours: not at all for 0, wholly for 1.
  void Smooth(float weight = 1);

  bool operator==(const Curve&) const = default;

 private:
  void FollowNeighbours();
  float SlopeAt(size_t index) const;

  std::vector<Key> keys_;
};

}  // namespace engine
