#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/ui/RectPart.h"
#include "engine/ui/Widget.h"

namespace engine {

class Canvas;
class Painter;

// All canvases together: finds the places of their widgets once a frame, draws them over the picture, and
// knows what lies under a finger.
class Interface {
 public:
  struct Shown {
    Ref<Widget> widget;
    Region area;  // in its own space
    RectScope scope;
    bool isAtRest;

    bool Covers(const glm::vec2& pixel) const;
    // Nothing of it lies within what is shown: a row of a long list, a bubble off the screen.
    bool IsOutside() const;
  };

  // Before the next frame, for who needs the places of rows and grids at once.
  static void Update();
  // How often that was done. Until it is done anew, the player can have seen nothing new.
  static size_t LayoutCount();
  // From back to front, as they were laid out last.
  static const std::vector<Shown>& All();
  // The front-most widget that takes touches there; none when the world is seen.
  static Widget* FindAt(const glm::vec2& pixel);

  // The first one that fills the screen.
  static Canvas* MainCanvas();
  static int DrawCallCount();
  // For what is drawn over all widgets, in each picture anew.
  static CallbackList<Painter&>& OnDrawnOver();

  static void Add(Canvas& canvas);
  static void Remove(Canvas& canvas);

 private:
  static void Listen();
  static void Draw();
};

}  // namespace engine
