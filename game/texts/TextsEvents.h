/*
 * Carries no data: enabled localized labels update themselves when it arrives.
 */
#pragma once

#include "framework/Event.h"

namespace game {

struct LocalizationUpdateEvent : framework::IEvent {};

}  // namespace game
