/*
 * Keeps keys sorted by position and runs a cubic Hermite curve through them. Add puts a key in its
 * place and then works out the tangents of the smooth keys anew, as a new neighbour changes them.
 * Flatten and Smooth build keys with tangents of their own, which later calls of Add leave alone.
 */
#include "engine/base/Curve.h"

namespace engine {

Curve::Curve(std::initializer_list<Key> keys) {
  for (const Key& key : keys) Add(key);
}

void Curve::Add(const Key& key) {
  const auto place = std::ranges::lower_bound(keys_, key.position, {}, &Key::position);
  if (place != keys_.end() && place->position == key.position) {
    *place = key;
  } else {
    keys_.insert(place, key);
  }
  FollowNeighbours();
}

void Curve::FollowNeighbours() {
  for (size_t i = 0; i < keys_.size(); ++i) {
    if (keys_[i].isSmooth) keys_[i].inTangent = keys_[i].outTangent = SlopeAt(i);
  }
}

// The slope between both neighbours; an end key uses itself for the missing one, and a single key
// gets 0. For {0, 0}, {0.5, 1.2}, {1, 1} the slopes are 2.4, 1 and -0.4.
float Curve::SlopeAt(size_t index) const {
  const Key& before = keys_[index > 0 ? index - 1 : index];
  const Key& after = keys_[std::min(index + 1, keys_.size() - 1)];
  const float distance = after.position - before.position;
  return distance > 0 ? (after.value - before.value) / distance : 0;
}

float Curve::At(float position) const {
  if (keys_.empty()) return 0;
  const auto next = std::ranges::upper_bound(keys_, position, {}, &Key::position);
  if (next == keys_.begin()) return keys_.front().value;
  if (next == keys_.end()) return keys_.back().value;
  const Key& from = *std::prev(next);
  const Key& to = *next;
  const float length = to.position - from.position;
  // Add lets no two keys share a position, so the length isn't zero.
  const float t = (position - from.position) / length;
  const float rest = 1 - t;
  return rest * rest * ((1 + 2 * t) * from.value + t * length * from.outTangent) +
         t * t * ((1 + 2 * rest) * to.value - rest * length * to.inTangent);
}

void Curve::Flatten() {
  for (Key& key : keys_) key = Key(key.position, key.value, 0, 0);
}

void Curve::Smooth(float weight) {
  for (size_t i = 0; i < keys_.size(); ++i) {
    Key& key = keys_[i];
    // Reads positions and values, which stay the same here, so keys already changed don't affect
    // the next ones.
    const float slope = SlopeAt(i);
    key = Key(key.position, key.value, std::lerp(key.inTangent, slope, weight),
              std::lerp(key.outTangent, slope, weight));
  }
}

}  // namespace engine
