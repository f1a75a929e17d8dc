#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Where the player collects what his stores have earned.
class IdleIncomePanel : public BaseFunctionPopup {};

}  // namespace game
