#pragma once

#include <array>
#include <span>
#include <vector>

namespace engine {

// The echo of a small room with soft walls, for one ear.
class Room {
 public:
  // Ears hear rooms that differ a little: by `spread` samples.
  explicit Room(int spread);

  // Adds what the room answers to the samples.
  void Answer(std::span<float> samples, float amount);

 private:
  static constexpr size_t kBlock = 128;  // shorter than any echo
  using Block = std::array<float, kBlock + 1>;

  struct Echo {
    std::vector<float> line;
    size_t next = 0;
    float last = 0;

    // What comes back now goes to `heard`, from its second place on; the one before it stands in front.
    void Listen(Block& heard, size_t count);
    void Speak(const Block& sounds, size_t count);
  };

  std::vector<Echo> walls_;
  std::vector<Echo> corners_;
};

}  // namespace engine
