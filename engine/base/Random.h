#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <vector>

namespace engine {

// Numbers by chance. The same seed gives the same numbers on every machine.
//
//   Random::Shared().Range(0, shelves.size())
class Random {
 public:
  // The program's one source.
  static Random& Shared();
  // For what changes nothing that happens, such as a pose or a tone: a seed then gives the same game whatever
  // somebody adds there.
  static Random& Aside();

  // Begins differently every time.
  Random();
  explicit Random(uint64_t seed) { Seed(seed); }
  void Seed(uint64_t seed);
  // None until somebody has given one.
  std::optional<uint64_t> GivenSeed() const { return seed_; }

  // From 0 to 1, both ends possible.
  float Value();
  // From the first number on, up to but without the second, which may be the smaller one; the first one when
  // they are equal. One draw in any case.
  int Range(int from, int to);
  // Both ends possible.
  float Range(float from, float to) { return from + (to - from) * Value(); }
  uint64_t Bits();

  // Where it stands, for whoever wants to differ from run to run without a draw.
  uint64_t State() const { return state_; }
  int64_t CountDraws() const { return draws_; }
  // What the next draws give, as a part of their range from 0 to 1, so that a test can ask for the ends.
  void Foretell(std::initializer_list<float> parts) { foretold_.insert(foretold_.end(), parts); }

 private:
  std::optional<float> TakeForetold();

  uint64_t state_ = 0;
  int64_t draws_ = 0;
  std::optional<uint64_t> seed_;
  std::vector<float> foretold_;
};

}  // namespace engine
