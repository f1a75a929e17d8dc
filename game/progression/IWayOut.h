#pragma once

#include "engine/base/Object.h"

namespace game {

enum class MapName : int;

// Where the player leaves a store for the town, once he may.
class IWayOut {
 public:
  virtual ~IWayOut() = default;
  // Opens it. Only once, however often it is asked for.
  virtual void LoadCarObject() = 0;
  // Shows the player where it is. What a purchase brings with it follows.
  virtual void PlayCameraEvent() = 0;
  // A feast for a store that has opened in the town, or with `None` for this one, of which all is bought. The
  // same follows.
  virtual void Celebrate(MapName opened) = 0;

  // None in a store that nobody leaves this way.
  static IWayOut* Current();
  static void SetCurrent(engine::Ref<IWayOut> wayOut);
};

}  // namespace game
