/*
 * Answers every query with the same empty list, so GetAvailableCount is 0 for any good; adding,
 * removing and clearing change nothing.
 */
#include "game/store/ResourceProcessorManager.h"

namespace game {

const ResourceProcessorManager::Processors& ResourceProcessorManager::GetAvailableList(int) const {
  // Static because the caller gets a reference, which must outlive the call.
  static const std::remove_cvref_t<const Processors&> none;
  return none;
}
void ProducerManager::AddAvailable(ResourceProcessor&) {}
void ProducerManager::RemoveAvailable(ResourceProcessor&) {}
void ProducerManager::AddUnlockType(int) {}
void ProducerManager::AddDrivingType(int) {}
void ProducerManager::Clear() {}
void ConsumerManager::AddAvailable(ResourceProcessor&, int) {}
void ConsumerManager::RemoveAvailable(ResourceProcessor&, int) {}
void ConsumerManager::Clear() {}

}  // namespace game
