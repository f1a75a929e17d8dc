#pragma once

#include <vector>

#include "engine/base/Object.h"

namespace game {

class CashRegister;
class FoodProcessor;
class ResourceProcessor;
class Shelf;
class UnlockObject;
class UnlockPlot;

// What the bot does next: which station needs goods, where they come from, whom to serve, what to buy. Each
// choice is kept until the next one of its kind.
class AutoPlayTargets {
 public:
  engine::Ref<ResourceProcessor> targetConsumer;
  engine::Ref<ResourceProcessor> targetProducer;
  engine::Ref<UnlockObject> targetRegister;  // or a counter
  engine::Ref<UnlockPlot> targetNode;

  void ResetAtWaitForWork();

  // The station that needs goods most.
  void FindResourceConsumer();
  // Where to get what that one lacks. A station on the way there may become the consumer.
  void FindResourceProducer();
  // One that takes the good now; none when there is none.
  static ResourceProcessor* FindConsumerForResourceType(int itemId);
  // Someone to be served, or much money on a table.
  bool SetTargetRegister();
  // Any money on a table.
  bool SetRegisterWithMoney();
  // A car waits, and wants something of that kind.
  static bool HasCarDeliveryNeeds(int itemId);
  // Something that it wants lies ready.
  static bool CanServeCarDelivery();
  // The first pad that the player can pay in full.
  bool HasUnlockableNode();

 private:
  Shelf* GetHighestPriorityShelf();
  static FoodProcessor* GetActiveFoodProcessorAsConsumer();
  ResourceProcessor* FindProducerByResourceType(int itemId);

  int currentResourceType = -1;  // of the shelf that was chosen last
};

}  // namespace game
