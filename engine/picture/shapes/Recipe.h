#pragma once

#include <glm/mat4x4.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/picture/shapes/Mesh.h"
#include "engine/picture/shapes/Solid.h"

namespace engine {

// clang-format off
// What a file below `content/models/` says. A model looks along z and stands on the ground at its origin:
//
//   slot top teal                      a colour that each placed model may choose, and its default
//   box 0.8 0.5 0.6 color top          width, height, depth; its corners are rounded by themselves
//   ball 0.4 at 0 1 0 turn 20          radius, or three; its middle is at its place, all others stand on theirs
//   cylinder 0.2 1.5 top 0.1           radius and height; another radius on top; "cone" has none there
//   lathe 0 0 0.3 0.1 0 0.6 smooth     a line of radius and height, turned around
//   slab 0.1 0 0 1 0 0.5 1             thickness, then the x and y of an upright outline
//   tube 0.05 0 0 0 0 1 0 1 1 0        radius, then the x, y and z of a path
//   group at 2 0 0 repeat 4 step 1 0 0 what stands below it, four times
//   part lid at 0 1 -0.3               what stands below it moves around this place
//   use wheel at 1 0 1 paint=red       another model, its slots filled
//
// Any of them takes: at X Y Z, turn Y or X Y Z, size F or X Y Z, color NAME, shade F (darker below 1),
// mirror (once more on the other side), repeat N with step X Y Z and spin DEGREES, scatter N W D (within a
// rectangle), clear W D (but not in its middle), vary F (each copy a little lighter or darker), detail F
// (below 1 for what is small or far away; 0.1 for what is shaded evenly and throws no shadow), on PART (moves
// along with a part that stands above). Solids with edges take round F.
// clang-format on
struct Recipe {
  struct Tone {
    int slot = -1;
    Paint paint;
    float shade = 1;
  };
  struct Piece {
    SolidPtr solid;
    glm::mat4 place;
    int part;
    Tone tone;
    float detail;
  };

  std::vector<Piece> pieces;
  std::vector<Mesh::Part> parts{Mesh::Part{}};
  std::vector<Mesh::Slot> slots;

  static std::string FileOf(const std::string& model) { return "models/" + model + ".model"; }
  // Read once a run. Throws a ContentError.
  static std::shared_ptr<const Recipe> Get(const std::string& model);
  static Recipe Parse(std::string_view text, const std::string& file);

  // How near one looks decides how fine the triangles are.
  enum class Level { CloseUp, World, Shadow };
  Mesh Build(Level level = Level::World) const;
};

}  // namespace engine
