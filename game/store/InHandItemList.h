#pragma once

#include <functional>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/scene/SceneObject.h"

namespace game {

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

  // The place of the lowest one, as seen from the carrier, and the step from each to the next. Where there
  // are fixed places, they hold instead.
  void SetPlaces(const glm::vec3& start, const glm::vec3& posIncrement, std::vector<glm::vec3> fixedPos);
  glm::vec3 SlotOf(int index) const;

  const Items& ItemList() const { return inHandItemList; }
  int ItemNum() const { return static_cast<int>(inHandItemList.size()); }
  int GetItemNumById(int id) const;
  bool HasItemsOtherThan(int keepItemId) const;

  // On top. Gives its place.
  glm::vec3 AddItem(int id, engine::SceneObject& object);

  // Each takes items out, and gives them to the caller: up to that many of one kind, the topmost first,
  Objects ReturnItemObjectsByType(int id, int outputNum);
  // all of other kinds, the topmost first,
  Items TakeItemsExcept(int keepItemId);
  // or everything, from the bottom to the top.
  Items ReturnAllItems();

  // Puts each one that isn't flying in where it belongs; `sway` says how far off it stands just now.
  void RefreshItemPlacement(const std::function<glm::vec3(int index)>& sway = {});

 private:
  Items inHandItemList;
  engine::OrderedMap<int, int> inHandItemNumById;
  glm::vec3 start_{0};
  glm::vec3 posIncrement_{0};
  std::vector<glm::vec3> fixedPos_;
};

}  // namespace game
