#include "engine/sound/Room.h"

namespace engine {

Room::Room(int spread) {
  for (const int length : {1116, 1277, 1422, 1557}) walls_.push_back({std::vector<float>(length + spread)});
  for (const int length : {556, 225}) corners_.push_back({std::vector<float>(length + spread)});
}

void Room::Echo::Listen(Block& heard, size_t count) {
  heard[0] = last;
  const size_t first = std::min(count, line.size() - next);
  std::copy_n(line.begin() + static_cast<std::ptrdiff_t>(next), first, heard.begin() + 1);
  std::copy_n(line.begin(), count - first, heard.begin() + 1 + static_cast<std::ptrdiff_t>(first));
  last = heard[count];
}

void Room::Echo::Speak(const Block& sounds, size_t count) {
  const size_t first = std::min(count, line.size() - next);
  std::copy_n(sounds.begin(), first, line.begin() + static_cast<std::ptrdiff_t>(next));
  std::copy_n(sounds.begin() + static_cast<std::ptrdiff_t>(first), count - first, line.begin());
  next = (next + count) % line.size();
}

void Room::Answer(std::span<float> samples, float amount) {
  constexpr float kReturned = 0.36f;  // by each wall, of two neighbouring samples: the softer, the duller
  Block heard;
  Block spoken;
  Block sum;
  while (!samples.empty()) {
    const size_t count = std::min(kBlock, samples.size());
    std::ranges::fill(sum, 0.0f);
    for (Echo& wall : walls_) {
      wall.Listen(heard, count);
      for (size_t i = 0; i < count; ++i) {
        sum[i] += heard[i + 1];
        spoken[i] = samples[i] + (heard[i] + heard[i + 1]) * kReturned;
      }
      wall.Speak(spoken, count);
    }
    for (Echo& corner : corners_) {
      corner.Listen(heard, count);
      for (size_t i = 0; i < count; ++i) {
        spoken[i] = sum[i] + heard[i + 1] / 2;
        sum[i] = heard[i + 1] - sum[i];
      }
      corner.Speak(spoken, count);
    }
    for (size_t i = 0; i < count; ++i) samples[i] += sum[i] * amount / 4;
    samples = samples.subspan(count);
  }
}

}  // namespace engine
