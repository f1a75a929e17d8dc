#pragma once

#include <vector>

#include "engine/base/Object.h"
#include "engine/ui/Touch.h"

namespace engine {

class SceneObject;

// Follows each finger from the widget that it came down on to where it goes up, and tells whoever it
// concerns.
class Fingers {
 public:
  void Begin(int64_t finger, const glm::vec2& position);
  void Move(int64_t finger, const glm::vec2& position);
  void End(int64_t finger, const glm::vec2& position, bool isCancelled = false);
  void Release(int64_t finger);  // where it is
  void CancelAll();
  // What was new in the last frame is so no longer; who went up is gone.
  void Age();

 private:
  struct Finger {
    Touch touch;
    Ref<SceneObject> pressed;
    Ref<SceneObject> dragged;
    bool isDragging = false;
    bool isFirst = false;      // came down while no other was
    size_t clickedLayout = 0;  // of the interface; 0 when it has clicked nothing
  };

  Finger* Find(int64_t finger);
  bool IsClick(const Finger& finger) const;
  static void Tell(const Finger& finger);
  static void BeginDrag(Finger& finger);

  std::vector<Finger> fingers_;
};

}  // namespace engine
