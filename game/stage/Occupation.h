#pragma once

namespace game {

// What the player wants to see through before the game offers him anything else. Each stands in the room that
// knows of it:
//
//   const Occupation paying{&IsPlayerPaying};
class Occupation {
 public:
  // What may not come meanwhile. Some go on for minutes, and only a box would be in their way.
  enum class Minds { Everything, Boxes };

  explicit Occupation(bool (*isOn)(), Minds minds = Minds::Everything);

  static bool IsAny();          // that minds everything
  static bool IsAnyForBoxes();  // that minds boxes, and maybe the rest
};

}  // namespace game
