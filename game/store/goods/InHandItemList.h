#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/SceneObject.h"

namespace game {

class StackSway;

// Something that is carried.
struct InHandItem {
  int ItemId = -1;
  engine::Ref<engine::SceneObject> ItemObject;
};

// A pile in somebody's hands, the first one at the bottom. It knows where each of them belongs, and counts
// them by their ids, since stations ask all the time.
class InHandItemList {
 public:
  using Items = std::vector<InHandItem>;
  using Objects = std::vector<engine::Ref<engine::SceneObject>>;

  // The lowest one goes where `startTransform` is, the others a step further each. Where there are fixed
  // places, they hold instead.
  void SetPlaces(engine::Ref<engine::SceneObject> startTransform, const glm::vec3& posIncrement,
                 std::vector<glm::vec3> fixedPos);
  glm::vec3 SlotOf(int index) const;

  const Items& ItemList() const { return inHandItemList; }
  int ItemNum() const { return static_cast<int>(inHandItemList.size()); }
  int GetItemNumById(int id) const;
  bool HasItemsOtherThan(int keepItemId) const { return GetItemNumById(keepItemId) < ItemNum(); }

  // On top. Gives its place.
  glm::vec3 AddItem(int id, engine::SceneObject& object);

  // ---- each takes items out, and gives them to the caller
  Objects ReturnItemObjectsByType(int id, int outputNum);  // the topmost first
  Items TakeItemsExcept(int keepItemId);                   // likewise
  Items ReturnAllItems();                                  // from the bottom to the top

  // Puts each one where it belongs, but for those that still fly there. One that swings hangs over by so
  // much.
  void RefreshItemPlacement(const StackSway& sway) const;

 private:
  InHandItem TakeAt(int index);

  Items inHandItemList;
  engine::OrderedMap<int, int> inHandItemNumById;
  engine::Ref<engine::SceneObject> startTransform_;
  glm::vec3 posIncrement_{0};
  std::vector<glm::vec3> fixedPos_;
};

}  // namespace game
