#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace engine {

// How a surface takes the light.
enum class Finish : uint8_t {
  Matte,
  Gloss,   // a small bright spot: fruit, paint, glass
  Glow,    // bright by itself: lamps
  Meadow,  // lighter and darker patches, as grass has them
  Layers,  // thin dark lines one above the other: a pile of paper
  Leaves,  // moves a little in the wind, the more the higher it is
};

struct Paint {
  Color color;
  Finish finish = Finish::Matte;
};

// The colours that everything in the world is made of, by their names in `content/palette`. Few and clear, so
// that the whole town looks like one.
class Palette {
 public:
  static std::optional<Paint> Find(std::string_view name);
  static std::vector<std::string> Names();
};

}  // namespace engine
