/*
 * Gives the station's base methods their plain form, in which they change no state. Requests for
 * goods, workers joining or leaving, and the player's comings and goings have no effect, while
 * queries return empty values. Kinds of station get their own behaviour by overriding the virtual
 * methods; the others, such as AddWorker, stay as they are here.
 */
#include "game/store/ResourceProcessor.h"

namespace game {

engine::FieldList<ResourceProcessor> ResourceProcessor::Fields() {
  // An empty list: neither this class's members nor those of UnlockObject are in it.
  return {};
}
void ResourceProcessor::Init() {}
// Does not call the callback, so nothing that waits for it goes on.
void ResourceProcessor::ReturnProducedObjectList(int, const ItemsCallback&) {}
void ResourceProcessor::FillFullProducedItem() {}
glm::vec3 ResourceProcessor::GetWorkerPoint(int) const {
  // The zero vector, whichever good is asked for; ResourceHandler would take it as the place to
  // walk to.
  return {};
}
glm::quat ResourceProcessor::WorkerRoatation() const {
  return {};
}
void ResourceProcessor::AddWorker(ResourceHandler&) {}
void ResourceProcessor::RemoveWorker() {}
void ResourceProcessor::RemoveWorker(const ResourceHandler&) {}
void ResourceProcessor::SetIsWorkerHandling(bool, int) {}
bool ResourceProcessor::IsWorkerHandling(int) const {
  return {};
}
CustomerPointDetails* ResourceProcessor::NextCustomerMovePointDetails() const {
  // Null, which the caller has to read as no place left in the queue.
  return {};
}
void ResourceProcessor::OnPlayerIn() {}
void ResourceProcessor::OnPlayerOut() {}
void ResourceProcessor::SetPlayerInitNum() {}
void ResourceProcessor::LogInteractWithObject() {}
void ResourceProcessor::PlayAreaAnim(bool) {}
void ResourceProcessor::PlayProduceAnimation(bool) {}
// This and the three overrides below do not pass the call on to the base class.
void ResourceProcessor::OnCreated() {}
void ResourceProcessor::OnDestroyed() {}
void ResourceProcessor::OnAreaEntered(engine::Body&) {}
void ResourceProcessor::OnAreaLeft(engine::Body&) {}
void ResourceProcessor::SetMaxNum() {}
void ResourceProcessor::SaveTotalCurrentProducedObjects() {}
void ResourceProcessor::LoadLastProducedObjects() {}
void ResourceProcessor::OnEnterOverworld() {}
void ResourceProcessor::ReturnProducedObjectsToPool() {}
void ResourceProcessor::InitCollders() {}
void ResourceProcessor::StartHandleWorker() {}
engine::FrameTask ResourceProcessor::HandleWorker() {
  co_return;
}
ItemAreaDict::ItemAreaDict(const std::vector<engine::Ref<ItemArea>>&, ResourceProcessor&) {}
glm::vec3 ItemAreaDict::GetWorkPoint(int, const glm::vec3&) const {
  // Zero as well; `defaultPosition` is not used.
  return {};
}

}  // namespace game
