#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

namespace engine {

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Cancelled };

// A finger, or the mouse with its button down.
struct Touch {
  int64_t finger = 0;
  glm::vec2 position{0};  // in pixels from the lower left corner of the screen
  glm::vec2 start{0};
  TouchPhase phase = TouchPhase::Began;
  bool isOnWidget = false;  // it began on one
};

// A component that a press means something to. It gets those on the widgets of its object and of all below,
// unless one of these takes them first; only the front-most widget under the finger is pressed.
class IPressable {
 public:
  virtual ~IPressable() = default;
  virtual void OnPressed(const Touch& /*touch*/) {}
  // The finger went up, or the press turned into a drag that somebody above has taken.
  virtual void OnReleased(const Touch& /*touch*/) {}
  // After the release, when the finger went up where it had come down.
  virtual void OnClicked(const Touch& /*touch*/) {}
};

// The same for a finger that moves while it is down.
class IDraggable {
 public:
  virtual ~IDraggable() = default;
  virtual void OnDragBegan(const Touch& /*touch*/) {}
  virtual void OnDragged(const Touch& touch, const glm::vec2& moved) = 0;
  virtual void OnDragEnded(const Touch& /*touch*/) {}
};

}  // namespace engine
