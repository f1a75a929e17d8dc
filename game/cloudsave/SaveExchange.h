#pragma once

#include <functional>

#include "framework/Event.h"
#include "framework/SaveData.h"

namespace game {

// Another save has just taken the place of this device's, and may be one of an older version.
struct OnSaveReplacedEvent : framework::IEvent {};

// Puts a copy of the save in the place of this device's. As long as the scenes are there, whoever is in them
// may save something, so the copy waits until they have gone. No moment finds the two mixed, and the save
// that goes is kept whole beside the other.
class SaveExchange {
 public:
  // `whenDone` comes when the game starts anew, before anything reads the new save. Should the game end
  // first, a copy that the player has chosen is there at the next start. One that he hasn't is then compared
  // again.
  // Whoever plays on until then may get something that the copy doesn't have, pay for something after his
  // choice, or want no copies any more. Then his save stays, and `whenOutgrown` comes instead.
  static void Begin(framework::SaveData copy, bool isChosen, std::function<void()> whenDone,
                    std::function<void()> whenOutgrown);
};

}  // namespace game
