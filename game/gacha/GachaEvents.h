/*
 * Events with which the boxes and their screens tell the rest of the game what happens; some carry
 * a flag or a prize, the others nothing but their type.
 */
#pragma once

#include <memory>

#include "framework/Event.h"
#include "game/terms/GachaBoxType.h"

namespace game {

// A declaration is enough for the shared_ptr below; whoever reads the prize needs the full type.
struct GachaData;

struct OnClickcGachaInfoButtonEvent : framework::IEvent {};
struct OnOpenVideoBoxEvent : framework::IEvent {};
struct OnGachaBoxOpenEvent : framework::IEvent {};
struct OnClaimNanoTokensEvent : framework::IEvent {};

struct OnGachaResultVisibleEvent : framework::IEventWithData {
  bool IsVisible = false;
};

struct OnDebugGachaResult : framework::IEventWithData {
  std::shared_ptr<const GachaData> gachaData;
  GachaBoxType gachaBoxType{};
};

struct SetGachaButtonInteractableEvent : framework::IEventWithData {
  bool IsInteractable = false;
};

}  // namespace game
