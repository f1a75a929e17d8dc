#pragma once

#include <string>

#include "game/terms/MapName.h"

namespace app {

// The store that is called like that, or has that number. Throws a std::invalid_argument when there is none.
game::MapName FindStore(const std::string& word);

// Leaves a save in the folder as somebody has it who comes to a store for the first time: all that the stores
// before it sell is bought, and there is no money but what the store begins with.
void ArriveAtStore(const std::string& dataFolder, game::MapName store);
// The same for somebody who has had all of it, and has it built anew for the last of so many stars.
void ArriveAtRemodel(const std::string& dataFolder, game::MapName store, int stars);
// The same for somebody who has just bought the last thing there, and can pay for the next store.
void FinishStore(const std::string& dataFolder, game::MapName store);

}  // namespace app
