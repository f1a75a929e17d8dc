/*
 * Reads the saved flag here, so the template header needn't include the preferences.
 */
#include "game/shop/PackTable.h"

#include "game/save/PlayerPrefsProperties.h"

namespace game {

bool OwnsNoAds() {
  return PlayerPrefsProperties::HasNoAds();
}

}  // namespace game
