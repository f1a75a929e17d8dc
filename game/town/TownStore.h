#pragma once

#include <string>

namespace game {

enum class MapName : int;

// How the town speaks of a store.
class TownStore {
 public:
  // The first one always is.
  static bool IsOpen(MapName map);
  // The one to be finished first.
  static MapName Before(MapName map);

  static std::string Name(MapName map);   // empty for what is no store
  static std::string Title(MapName map);  // with its number: "2. Bakery"

  static void Enter(MapName map);
  // From another store, or from the same.
  static void DriveTo(MapName map);
  // It was begun anew: its house and the page that the player has before him say so.
  static void ShowChange(MapName map);
};

}  // namespace game
