#pragma once

#include "game/town/StorePopUp.h"

namespace game {

// The same where stores can be built anew.
class RemodelStorePopUp : public StorePopUp {};

}  // namespace game
