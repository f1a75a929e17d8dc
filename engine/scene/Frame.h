#pragma once

#include "engine/base/Callback.h"

namespace engine {

// The one order in which a frame runs. Rooms above the scene add what they do to the part it belongs to; see
// Frame::Run for what lies between.
enum class FramePart {
  Outside,    // input, replies from the network, messages from the device
  Physics,    // once a physics step: who stands in which area
  Walking,    // agents move on
  Animation,  // animators pose their objects
  Layout,     // widgets find their places
  Picture,    // the world is drawn
  Overlay,    // widgets are drawn over it
  Glimpse,    // in no frame: see below
};

class Frame {
 public:
  // One frame, `seconds` after the last one.
  static void Run(double seconds);
  static CallbackList<>& On(FramePart part);

  // What only eyes need is brought up to date in one of `rarely` frames when nobody sees it, or nobody the
  // game, and when somebody asks for it.
  static void SetWatched(bool isWatched);
  static bool IsWatched();
  static bool IsForEyes(bool isInSight = true, int rarely = 10);
  // Nobody watches, so what only eyes need can wait until somebody takes a look all the same, for a picture
  // or to find a widget. He calls Glimpse first, and all that was put off is made up for.
  static bool IsUnseen();
  static void Glimpse();

  // For whoever wants the program to end. The loop around the frames looks, and finishes this one first.
  static void Quit();
  static bool IsQuitAsked();

  // Sees to the end of a run: quit notices, then every object goes, then every static.
  static void End();
};

}  // namespace engine
