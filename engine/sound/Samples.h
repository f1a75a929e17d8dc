#pragma once

#include <cstdint>
#include <vector>

namespace engine {

struct SoundRecipe;

// A finished sound, as a loudspeaker takes it.
struct Samples {
  struct Frame {
    int16_t left = 0;
    int16_t right = 0;
  };
  std::vector<Frame> frames;

  // A loop's last frame leads into its first: what rings on at the end is heard at the beginning. It is made
  // as loud as its recipe says, or less where that would be too much for a loudspeaker.
  static Samples Render(const SoundRecipe& recipe);
};

}  // namespace engine
