/*
 * Carries news about the pass between senders and listeners that don't know each other. The empty
 * events just say that something happened, while those with data bring the details along or, with
 * PointAtButtonEvent, take an answer back.
 */
#pragma once

#include "engine/base/Callback.h"
#include "framework/Event.h"
#include "game/terms/Difficulty.h"
#include "game/terms/UnlockType.h"

namespace engine {
class Button;
}

namespace game {

struct OnCompleteCarDelivery : framework::IEvent {};
struct OnBattlePassMedalUpdateEvent : framework::IEvent {};
struct OnBattlePassResetEvent : framework::IEvent {};
struct OnGetBattlePassPremium : framework::IEvent {};
struct OnGetBattlePassReward : framework::IEvent {};
struct OnMedalHitBattlePassIcon : framework::IEvent {};
struct UpdateBattlePassIconProgress : framework::IEvent {};
struct OnBattlePassRemainTimeUpdate : framework::IEvent {};
struct OnBuyBattlePassRewardTrack : framework::IEvent {};

struct OnNodeUnlockEvent : framework::IEventWithData {
  // Written with its namespace because the member has the same name as its type.
  game::UnlockType UnlockType{};
  int ItemTypeId = 0;
};

struct OnClaimDailyQuestTaskReward : framework::IEventWithData {
  game::Difficulty Difficulty{};
};

// Somebody dims all but that button and points at it, until it is pressed.
struct PointAtButtonEvent : framework::IEventWithData {
  engine::Ref<engine::Button> Button;
  engine::Callback<> OnPressed;
  // Stays false when nobody handles the event, and the sender then stops holding the player.
  bool IsPointing = false;  // the answer
};

}  // namespace game
