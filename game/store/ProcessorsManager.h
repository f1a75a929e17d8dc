#pragma once

#include <map>

#include "game/shell/ManagerBase.h"
#include "game/store/ResourceProcessorRegistry.h"
#include "game/store/ResourceProcessorType.h"
#include "game/terms/FoodProcessorType.h"

namespace game {

class CashRegister;
class FoodCounter;

// Knows the stations of a store, and finds the nearest, the emptiest and the busiest of them.
class ProcessorsManager : public ManagerBase<ProcessorsManager> {
 public:
  using Shelves = ResourceProcessorRegistry::Shelves;
  using FoodProcessors = ResourceProcessorRegistry::FoodProcessors;
  using FoodCounters = std::vector<engine::Ref<FoodCounter>>;
  using CashRegisters = std::vector<engine::Ref<CashRegister>>;

  // The longest that a worker waits for a station to have what he came for, or room for what he brings.
  static int MaxWaitingTime(ResourceProcessorType type);

  void Init() override;

  // ---- stations make themselves known when they start to work
  void AddShelf(Shelf& shelf) { registry_.AddShelf(shelf); }
  void AddFoodProcessor(FoodProcessor& foodProcessor) { registry_.AddFoodProcessor(foodProcessor); }
  void AddNaturalProducer(NaturalProducer& naturalProducer) { registry_.AddNaturalProducer(naturalProducer); }
  void AddTrashBin(TrashBin& trashBin) { registry_.AddTrashBin(trashBin); }
  void AddCashRegister(CashRegister& cashRegister);
  void AddFoodCounter(FoodCounter& foodCounter);

  // ---- by their goods
  Shelf* GetActiveShelf(int itemId) const;
  // Those that make it, and those that need it. Empty when there are none.
  const FoodProcessors& GetActiveFoodProcessor(int itemId) const;
  const FoodProcessors& GetActiveFoodProcessorAsConsumer(int itemId) const;
  FoodCounters GetActiveFoodCounters(int itemId) const;

  const ResourceProcessorRegistry& AvailableProcessorRegistry() const { return registry_; }
  const FoodCounters& ActiveFoodCounters() const { return activeFoodCounters; }
  const CashRegisters& ActiveCashRegisters() const { return activeCashRegisters; }
  bool HasActiveCashRegister() const { return !activeCashRegisters.empty(); }
  bool HasActiveShelves() const;
  bool HasActiveFoodProcessors() const;

  // ---- whether a machine of that kind has all that it needs
  void UpdateFoodProcessorsFilledStatus(FoodProcessorType foodProcessorType, bool filled);
  bool IsFoodProcessorFilled(FoodProcessorType foodProcessorType) const;

  // ---- the nearest; none when there is none
  TrashBin* GetClosestTrashBin(const glm::vec3& position) const {
    return registry_.GetClosestTrashBin(position);
  }
  FoodCounter* ReturnClosestFoodCounterWithNoCashierSet(const glm::vec3& position) const;
  FoodCounter* ReturnClosestDriveThruWithNoCashierSet(const glm::vec3& position) const;
  CashRegister* ReturnClosestRegisteryWithNoCashierSet(const glm::vec3& position) const;
  CashRegister* ReturnClosestRegisteryToPoint(const glm::vec3& position) const;

  // ---- where the player is needed most; none where there is nothing to do
  CashRegister* GetRegisterWithMostMoney() const;
  CashRegister* GetRegisterWithMostCustomer() const;
  Shelf* GetShelfWithLeastItem() const;
  FoodProcessor* GetFoodProcessorWithLeastItem() const;

  void OnDestroyed() override;

 private:
  std::map<FoodProcessorType, int> filledFoodProcessorNum;
  FoodCounters activeFoodCounters;
  CashRegisters activeCashRegisters;
  ResourceProcessorRegistry registry_;
};

}  // namespace game
