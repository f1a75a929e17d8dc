#include "engine/ui/Anchors.h"

#include <glm/vec4.hpp>

#include "engine/base/WrittenTypes.h"

namespace engine {
namespace {

constexpr std::pair<std::string_view, Anchors> kNamed[] = {
    {"TopLeft", {{0, 1}, {0, 1}}},
    {"Top", {{0.5f, 1}, {0.5f, 1}}},
    {"TopRight", {{1, 1}, {1, 1}}},
    {"Left", {{0, 0.5f}, {0, 0.5f}}},
    {"Center", {{0.5f, 0.5f}, {0.5f, 0.5f}}},
    {"Right", {{1, 0.5f}, {1, 0.5f}}},
    {"BottomLeft", {{0, 0}, {0, 0}}},
    {"Bottom", {{0.5f, 0}, {0.5f, 0}}},
    {"BottomRight", {{1, 0}, {1, 0}}},
    {"Fill", Anchors::Fill()},
    {"AlongTop", {{0, 1}, {1, 1}}},
    {"AlongBottom", {{0, 0}, {1, 0}}},
    {"AlongLeft", {{0, 0}, {0, 1}}},
    {"AlongRight", {{1, 0}, {1, 1}}},
};

}  // namespace

std::string TextForm<Anchors>::Write(const Anchors& anchors) {
  for (const auto& [name, named] : kNamed) {
    if (named == anchors) return std::string(name);
  }
  return TextForm<glm::vec4>::Write({anchors.min, anchors.max});
}

bool TextForm<Anchors>::Read(std::string_view text, Anchors& anchors) {
  for (const auto& [name, named] : kNamed) {
    if (name != text) continue;
    anchors = named;
    return true;
  }
  glm::vec4 stretch(0);
  if (TextForm<glm::vec4>::Read(text, stretch)) {
    anchors = {{stretch.x, stretch.y}, {stretch.z, stretch.w}};
    return true;
  }
  if (!TextForm<glm::vec2>::Read(text, anchors.min)) return false;
  anchors.max = anchors.min;
  return true;
}

}  // namespace engine
