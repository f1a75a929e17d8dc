#pragma once

#include "framework/Event.h"

namespace game {

struct OnBattlePassMedalUpdateEvent : framework::IEvent {};
struct OnBattlePassResetEvent : framework::IEvent {};
struct OnGetBattlePassPremium : framework::IEvent {};
struct OnGetBattlePassReward : framework::IEvent {};
struct OnMedalHitBattlePassIcon : framework::IEvent {};
struct UpdateBattlePassIconProgress : framework::IEvent {};
struct OnBattlePassRemainTimeUpdate : framework::IEvent {};
struct OnBuyBattlePassRewardTrack : framework::IEvent {};

}  // namespace game
