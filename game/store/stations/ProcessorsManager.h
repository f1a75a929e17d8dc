#pragma once

#include <map>

#include "game/stage/ManagerBase.h"
#include "game/store/stations/ResourceProcessorRegistry.h"
#include "game/terms/FoodProcessorType.h"

namespace game {

class CashRegister;
class FoodCounter;
enum class ResourceProcessorType;

// Knows the stations of a store, and finds the nearest, the emptiest and the busiest of them.
class ProcessorsManager : public ManagerBase<ProcessorsManager> {
 public:
  using FoodProcessors = ResourceProcessorRegistry::FoodProcessors;
  using FoodCounters = std::vector<engine::Ref<FoodCounter>>;
  using CashRegisters = std::vector<engine::Ref<CashRegister>>;

  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<ProcessorsManager>(); }

  // The longest that a worker waits for goods, or for room for his, in seconds.
  static int MaxWaitingTime(ResourceProcessorType type);

  void Init() override;

  // ---- stations make themselves known when they begin to work
  void AddShelf(Shelf& shelf) { availableProcessorRegistry.AddShelf(shelf); }
  void AddFoodProcessor(FoodProcessor& foodProcessor) {
    availableProcessorRegistry.AddFoodProcessor(foodProcessor);
  }
  void AddNaturalProducer(NaturalProducer& naturalProducer) {
    availableProcessorRegistry.AddNaturalProducer(naturalProducer);
  }
  void AddTrashBin(TrashBin& trashBin) { availableProcessorRegistry.AddTrashBin(trashBin); }
  void AddCashRegister(CashRegister& cashRegister);
  void AddFoodCounter(FoodCounter& foodCounter);

  // ---- by a good
  Shelf* GetActiveShelf(int itemId) const;                                   // none when there is none
  const FoodProcessors& GetActiveFoodProcessor(int itemId) const;            // that make it
  const FoodProcessors& GetActiveFoodProcessorAsConsumer(int itemId) const;  // that need it
  FoodCounters GetActiveFoodCounters(int itemId) const;

  const ResourceProcessorRegistry& AvailableProcessorRegistry() const { return availableProcessorRegistry; }
  const FoodCounters& ActiveFoodCounters() const { return activeFoodCounters; }
  const CashRegisters& ActiveCashRegisters() const { return activeCashRegisters; }
  bool HasActiveCashRegister() const { return !activeCashRegisters.empty(); }
  bool HasActiveShelves() const { return !availableProcessorRegistry.ActiveShelves().empty(); }
  bool HasActiveFoodProcessors() const { return !availableProcessorRegistry.ActiveFoodProcessor().empty(); }

  // ---- machines that have all they need, by their kind
  void UpdateFoodProcessorsFilledStatus(FoodProcessorType foodProcessorType, bool filled);
  bool IsFoodProcessorFilled(FoodProcessorType foodProcessorType) const;

  // ---- the nearest to a place; none when there is none
  TrashBin* GetClosestTrashBin(const glm::vec3& position) const {
    return availableProcessorRegistry.GetClosestTrashBin(position);
  }
  FoodCounter* ReturnClosestFoodCounterWithNoCashierSet(const glm::vec3& position) const;
  FoodCounter* ReturnClosestDriveThruWithNoCashierSet(const glm::vec3& position) const;
  CashRegister* ReturnClosestRegisteryWithNoCashierSet(const glm::vec3& position) const;
  // Where somebody serves, if anybody does anywhere.
  CashRegister* ReturnClosestRegisteryToPoint(const glm::vec3& position) const;

  // ---- where there is most to do; none where there is nothing
  CashRegister* GetRegisterWithMostMoney() const;
  CashRegister* GetRegisterWithMostCustomer() const;
  Shelf* GetShelfWithLeastItem() const;
  FoodProcessor* GetFoodProcessorWithLeastItem() const;

  void OnDestroyed() override;

 private:
  FoodCounter* FindCounterWithoutCashier(const glm::vec3& position, bool isForCars) const;

  std::map<FoodProcessorType, int> filledFoodProcessorNum;
  FoodCounters activeFoodCounters;
  CashRegisters activeCashRegisters;
  ResourceProcessorRegistry availableProcessorRegistry;
};

}  // namespace game
