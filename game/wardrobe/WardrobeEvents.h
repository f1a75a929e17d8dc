/*
 * Events by which the wardrobe's parts tell others what happened without knowing who listens.
 * Those without fields only say that something took place, while the others carry data whose
 * fields start with a default.
 */
#pragma once

#include <memory>
#include <string>

#include "framework/Event.h"
#include "game/terms/CustomizeType.h"

namespace game {

// The declaration is enough, because an event below only holds a shared pointer to it. Whoever
// looks inside needs the full type.
struct CustomizeItemData;

struct OnEquipCustomizationEvent : framework::IEvent {};
struct OnPreviewCustomizationEvent : framework::IEvent {};
struct OnClickNanoTokenShopButtonEvent : framework::IEvent {};
struct OnSpendNanotokensEvent : framework::IEvent {};
struct OnHatConfigInitEvent : framework::IEvent {};
struct OnChangePlayerHatEvent : framework::IEvent {};
struct OnPlayerHatLoadedEvent : framework::IEvent {};
struct DebugRefreshOutfitStore : framework::IEvent {};
struct RefreshOutfitStoreItem : framework::IEvent {};
struct OnHatDataUpdated : framework::IEvent {};

struct CustomizeSelectEvent : framework::IEventWithData {
  bool isBegin = false;
};

struct OnHatRewardEvent : framework::IEventWithData {
  int CustomizeId = 0;
};

struct OnCustomizationChangeEvent : framework::IEventWithData {
  bool isBegin = false;
};

struct CustomizationItemInteractEvent : framework::IEventWithData {
  bool IsPreview = false;
  bool IsUnequip = false;
  std::string ItemName;
  std::shared_ptr<const CustomizeItemData> ItemData;
  int PrevItemId = 0;
};

struct CustomizationPopupPetRenderEvent : framework::IEventWithData {
  bool IsOn = false;
};

// What the player has chosen to wear is saved; whoever shows him dresses him. 999 is no hat, or no pet.
struct PutOnEvent : framework::IEventWithData {
  // A sender has to set both fields: Invalid is no kind, but the 0 below can be a real item's id.
  CustomizeType Type = CustomizeType::Invalid;
  int Id = 0;
};

}  // namespace game
