#pragma once

#include "framework/Event.h"
#include "game/shop/ShopEvents.h"

namespace game {

struct OnPlayNoAdsAnim : framework::IEvent {};
struct OnPlayStarterPackAnim : framework::IEvent {};
struct OnPlayResourcePackAnim : framework::IEvent {};
struct OnPlayBattlePassPremiumAnim : framework::IEvent {};

}  // namespace game
