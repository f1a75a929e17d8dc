#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "framework/SaveData.h"

namespace game {

// The games that the player has deleted, as long as his games account may still have a copy of them: it may
// be silent meanwhile, and be another one when it answers. Since the save itself has gone, this lies in the
// preferences, which go with it. It is kept here, too, so that nothing of it is lost then.
class DeletedGames {
 public:
  DeletedGames();

  // A player may have begun several, on other devices or in other accounts. Each keeps the time of its first
  // launch, wherever it is played on. Older versions wrote it as a text.
  static std::string GameOf(const framework::SaveData& save);

  void Note(const framework::SaveData& save, engine::DateTime time);
  void Forget(const framework::SaveData& save);
  bool IsEmpty() const { return times_.empty(); }
  // What another device has saved since then isn't what he has deleted.
  bool Has(const framework::SaveData& copy, engine::DateTime savedTime) const;

 private:
  void Keep() const;

  engine::OrderedMap<std::string, engine::DateTime> times_;
};

}  // namespace game
