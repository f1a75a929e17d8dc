#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/picture/shapes/Palette.h"

namespace engine {

struct Bounds {
  glm::vec3 least{0};
  glm::vec3 greatest{0};

  glm::vec3 Middle() const { return (least + greatest) * 0.5f; }
  glm::vec3 Size() const { return greatest - least; }
  float Radius() const;
  static Bounds Around(const std::vector<glm::vec3>& points);
};

// The triangles of a model, as the graphics processor takes them.
struct Mesh {
  static constexpr size_t kMostSlots = 8;

  struct Vertex {
    glm::vec3 position;
    int8_t normal[4];
    uint8_t color[4];  // with a slot, how much of the slot's colour there is
    uint8_t slot;      // from 1 on; 0 when the colour stands for itself
    uint8_t part;
    uint8_t light;  // how much of the sky reaches it
    Finish finish;
  };

  // A piece that moves by itself, around the origin of its rest place. The first one is the model.
  struct Part {
    std::string name;
    int parent = 0;
    glm::mat4 rest{1};
  };

  // A colour that each placed model chooses.
  struct Slot {
    std::string name;
    Paint paint;
  };

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Part> parts{Part{}};
  std::vector<Slot> slots;
  Bounds bounds;
  // What touches the ground: the middle and half the size, along x and z.
  glm::vec4 footprint{0};
  float footRounding = 0;  // of its corners; half the size for a disc
  float footShade = 0;     // how dark it is there: little below flowers

  int CountTriangles() const { return static_cast<int>(indices.size() / 3); }
  int FindPart(std::string_view name) const;
  int FindSlot(std::string_view name) const;
  void Measure();
};

}  // namespace engine
