/*
 * Draws repeatable numbers from a 64-bit counter. Value and Range each take one number from Bits
 * and then let a waiting foretold part replace it, so the state and the count of draws move on
 * alike either way.
 */
#include "engine/base/Random.h"

#include <cmath>
#include <random>

#include "engine/base/PerRun.h"

namespace engine {

Random::Random() {
  std::random_device device;
  state_ = uint64_t{device()} << 32 | device();
}

Random& Random::Shared() {
  static PerRun<Random> shared;
  return *shared;
}

Random& Random::Aside() {
  // Copies the state without a draw, so Shared's sequence isn't disturbed.
  static PerRun<Random> aside([] { return Random(Shared().State()); });
  return *aside;
}

// The count of draws and the foretold parts stay as they are.
void Random::Seed(uint64_t seed) {
  state_ = seed;
  seed_ = seed;
}

// SplitMix64: a counter whose bits are stirred until nothing of it can be seen.
uint64_t Random::Bits() {
  ++draws_;
  state_ += 0x9e3779b97f4a7c15;
  uint64_t bits = state_;
  bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
  bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
  return bits ^ bits >> 31;
}

std::optional<float> Random::TakeForetold() {
  if (foretold_.empty()) return std::nullopt;
  const float part = foretold_.front();
  foretold_.erase(foretold_.begin());
  return part;
}

float Random::Value() {
  constexpr uint64_t kGreatest = (1 << 24) - 1;  // what a float holds exactly
  const uint64_t bits = Bits() >> 40;
  return TakeForetold().value_or(static_cast<float>(bits) / static_cast<float>(kGreatest));
}

int Random::Range(int from, int to) {
  const uint64_t count = static_cast<uint64_t>(std::abs(int64_t{to} - from));
  // The upper half of the 128-bit product scales the draw to 0 up to count - 1: 2^63 with a count
  // of 10 gives 5.
  auto steps = static_cast<int64_t>(static_cast<unsigned __int128>(Bits()) * count >> 64);
  if (const auto part = TakeForetold(); part && count > 0) {
    // A part of 1 would give `count` itself, which lies outside, so 10 becomes 9.
    steps =
        std::min(static_cast<int64_t>(*part * static_cast<double>(count)), static_cast<int64_t>(count) - 1);
  }
  return static_cast<int>(to >= from ? from + steps : from - steps);
}

}  // namespace engine
