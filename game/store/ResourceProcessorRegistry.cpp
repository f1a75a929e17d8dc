/*
 * Keeps none of the stations it is given, so there is nothing to clear.
 */
#include "game/store/ResourceProcessorRegistry.h"

namespace game {

ResourceProcessorRegistry::ResourceProcessorRegistry() {}
void ResourceProcessorRegistry::AddShelf(Shelf&) {}
void ResourceProcessorRegistry::AddFoodProcessor(FoodProcessor&) {}
void ResourceProcessorRegistry::AddNaturalProducer(NaturalProducer&) {}
void ResourceProcessorRegistry::AddTrashBin(TrashBin&) {}
TrashBin* ResourceProcessorRegistry::GetClosestTrashBin(const glm::vec3&) const {
  // Null for any position, so the result must be tested before use.
  return {};
}
void ResourceProcessorRegistry::ClearData() {}

}  // namespace game
