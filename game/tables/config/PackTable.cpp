/*
 * Asks PlayerPrefsProperties anew at each call and keeps no answer here.
 */
#include "game/tables/config/PackTable.h"

#include "game/tables/save/PlayerPrefsProperties.h"

namespace game {

bool OwnsNoAds() {
  return PlayerPrefsProperties::HasNoAds();
}

}  // namespace game
