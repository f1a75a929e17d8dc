#pragma once

#include <vector>

#include "engine/base/Object.h"

namespace game {

class FoodProcessor;
class InHandItemsController;
class ResourceProcessor;
class Shelf;
class UnlockPlot;

// What the bot does next: which station needs goods, where they come from, what to buy. Each choice is kept
// until the next one of its kind.
class AutoPlayTargets {
 public:
  engine::Ref<ResourceProcessor> targetConsumer;
  engine::Ref<ResourceProcessor> targetProducer;
  engine::Ref<UnlockPlot> targetNode;

  // Of the player, whom it plays.
  static const InHandItemsController& Hands();
  // Which has counters in place of shelves and registers.
  static bool IsRestaurant();

  // The station that needs goods most.
  void FindResourceConsumer();
  // Where to get what that one lacks. A station on the way there may become the consumer.
  void FindResourceProducer();

  // One that takes some of what is carried. False when there is none now.
  bool FindConsumerForCarriedGoods();
  bool TakesMoreOfCarriedGoods() const;

  // A car waits, and wants what is carried.
  static bool HasCarDeliveryNeeds();
  // Something that it wants lies ready.
  static bool CanServeCarDelivery();

  // The first pad that the player can pay in full.
  bool HasUnlockableNode();

 private:
  Shelf* GetHighestPriorityShelf();
  static FoodProcessor* GetActiveFoodProcessorAsConsumer();
  static ResourceProcessor* FindConsumerForResourceType(int itemId);
  ResourceProcessor* FindProducerByResourceType(int itemId);

  int currentResourceType = -1;  // of the shelf that was chosen last
};

}  // namespace game
