/*
 * Stores the layout of a carried pile and answers for the pile. A place is the start whatever the
 * index, the counts are zero, and the methods that take items out give empty lists, so a loop over
 * their result does nothing.
 */
#include "game/store/InHandItemList.h"

namespace game {

void InHandItemList::SetPlaces(const glm::vec3& start, const glm::vec3& posIncrement,
                               std::vector<glm::vec3> fixedPos) {
  start_ = start;
  posIncrement_ = posIncrement;
  fixedPos_ = std::move(fixedPos);
}
glm::vec3 InHandItemList::SlotOf(int) const {
  return start_;
}
int InHandItemList::GetItemNumById(int) const {
  return 0;
}
bool InHandItemList::HasItemsOtherThan(int) const {
  return false;
}
glm::vec3 InHandItemList::AddItem(int, engine::SceneObject&) {
  return start_;
}
InHandItemList::Objects InHandItemList::ReturnItemObjectsByType(int, int) {
  return {};
}
InHandItemList::Items InHandItemList::TakeItemsExcept(int) {
  return {};
}
InHandItemList::Items InHandItemList::ReturnAllItems() {
  return {};
}
void InHandItemList::RefreshItemPlacement(const std::function<glm::vec3(int)>&) {}

}  // namespace game
