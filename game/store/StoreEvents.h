#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Object.h"
#include "framework/Event.h"
#include "game/terms/NoPopUp.h"

namespace engine {
class SceneObject;
}

namespace game {

class BasePopup;

struct OnCollectCashEvent : framework::IEvent {};
struct OnCollectObjectEvent : framework::IEvent {};
struct OnBuyNodeEvent : framework::IEvent {};
struct OnStoreGrownEvent : framework::IEvent {};
struct OnFirstTypeUnlock : framework::IEvent {};
struct OnFirstDrivingTypeUnlock : framework::IEvent {};
struct OnCustomizeChange : framework::IEvent {};
struct ShowCharacterArrowEvent : framework::IEvent {};
struct OnTutorialStepComplete : framework::IEvent {};
struct OnItemsPickedUp : framework::IEvent {};
// The first customer ever stands at a register, and the player doesn't know yet what to do.
struct OnServingAwaitedEvent : framework::IEvent {};
struct OnItemsPlacedInShelf : framework::IEvent {};
struct OnMeetCustomerBoostRequirement : framework::IEvent {};
struct OnThrowItemEvent : framework::IEvent {};
struct OnUpgradeParticleShowEvent : framework::IEvent {};
struct OnHRSystemHireWorker : framework::IEvent {};
struct OnAutoPathFinishEvent : framework::IEvent {};
struct OnCarDeliveryTimerUpdate : framework::IEvent {};
struct OnCarComesEvent : framework::IEvent {};
struct OnCarLoadedEvent : framework::IEvent {};     // with all that it wants
struct OnCarCallsEvent : framework::IEvent {};      // it can't wait much longer
struct OnCarLeftEmptyEvent : framework::IEvent {};  // it has waited in vain
struct OnTruckHornEvent : framework::IEvent {};     // it brings what the store has run out of

// Nothing has come of what the player does for a while.
struct OnPlayerAtLossEvent : framework::IEventWithData {
  engine::SceneObject* Caller = nullptr;  // the answer: what calls him to the next step
};

// The player looks for somebody who takes what he carries. Whoever outside has come for such a good answers.
struct OnGoodsOfferedEvent : framework::IEventWithData {
  int ItemTypeId = 0;
  engine::SceneObject* Taker = nullptr;
  int MissingNum = 0;  // that he still lacks
};

// The player is to be led across a place. Whoever minds answers.
struct OnWayLaidEvent : framework::IEventWithData {
  glm::vec3 Place{0};
  bool IsTaken = false;  // something would open there, or he would pay, or give or take something
};

struct OnTableMoneySet : framework::IEventWithData {
  bool withSoundEffect = false;
  bool withVibration = false;
};

struct OnShowPopupEventWithData : framework::IEventWithData {
  PopUpType popUpType{};
  engine::Ref<BasePopup> thisPopup;
};

struct OnItemSellEvent : framework::IEventWithData {
  int TypeId = 0;
  int Num = 0;
};

struct OnPlayerUpdateMoveStateEvent : framework::IEventWithData {
  bool IsMoving = false;
};

struct OnPetUpdateMoveStateEvent : framework::IEventWithData {
  bool IsMoving = false;
  bool WithHorseShoe = false;
};

struct OnRvOverstockActivated : framework::IEventWithData {
  int ItemTypeId = 0;
};

struct OnRvOverstockTimerUpdated : framework::IEventWithData {
  int ItemTypeId = 0;
  engine::TimeSpan RemainTimeSpan;
};

// The player stands before an empty shelf that can be filled at once.
struct OnOverstockWantedEvent : framework::IEventWithData {
  int ItemTypeId = 0;
};

}  // namespace game
