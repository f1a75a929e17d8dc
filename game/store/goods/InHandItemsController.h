#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "game/store/goods/ICarryingPose.h"
#include "game/store/goods/InHandItemList.h"
#include "game/store/goods/StackSway.h"

namespace game {

class CapacityReminder;

enum class CharacterType { Worker = 0, Customer = 1, Player = 2, Pet = 3, TYPE_NUM = 4 };

// What a character carries. It moves nothing through the air: whoever hands something over asks where it
// goes, flies it there, and says when it has come (see ResourceProcesserHandler). Those who take something
// out own it from then on.
class InHandItemsController : public engine::Component {
 public:
  using Items = InHandItemList::Items;
  using Objects = InHandItemList::Objects;

  // ---- set in the content
  CharacterType _type = CharacterType::Player;
  int capacity = 3;
  engine::Ref<ICarryingPose> _animationController;  // holds out its hands while there is something in them
  engine::Ref<ICarryingPose> petAnimationController;
  engine::Ref<engine::SceneObject> startTransform;  // the place of the lowest one
  glm::vec3 posIncrement{0};                        // from each to the next
  std::vector<glm::vec3> fixedPos;                  // or where each of them goes
  engine::Ref<engine::SceneObject> tray;            // seen while there is something on it
  engine::TemplateRef reminderRef;                  // the player's sign that his hands are full

  static engine::FieldList<InHandItemsController> Fields();

  // What the player's pet carries for him; none without a pet.
  static InHandItemsController* OfPet();

  bool IsMainCharacter() const { return _type == CharacterType::Player; }

  // ---- how much
  int InHandItemNum() const { return inHandItemList.ItemNum(); }
  int GetItemNumById(int id) const { return inHandItemList.GetItemNumById(id); }
  int ReturnHandCapacity() const { return capacity; }
  void SetInHandCapacity(int amount);
  int GetFreeSlotNum() const;
  bool HasSlotAvailableForResourceItem() const { return InHandItemNum() < capacity; }
  int GetFirstItemType() const;  // the lowest; -1 when there is none
  int GetLastItemType() const;
  std::vector<int> ItemTypes() const;  // each once, the topmost first
  bool HasItemsOtherThan(int keepItemId) const { return inHandItemList.HasItemsOtherThan(keepItemId); }

  // ---- in
  // Where something goes: its place as seen from `Parent`.
  struct ItemPosDetail {
    engine::Ref<engine::SceneObject> Parent;
    glm::vec3 Position{0};
    glm::vec3 Angles{0};
  };
  // It counts from now on, though it is still on its way.
  ItemPosDetail SetItemInHand(engine::SceneObject& object, int id);
  // It has come.
  void OnAddItem();

  // ---- out
  Objects ReturnItemObjectsByTypeFromHand(int id, int itemNum);  // the topmost first
  Items ReturnItemsToTrashBin();                                 // everything, from the bottom to the top
  Items TakeItemsForTrashBinExcept(int keepItemId);              // the topmost first
  void ReturnItemsToPoolExcept(int keepItemId);
  void ReturnItemsToPool();
  // Forgets them; the caller has them already.
  void ResetItems();

  // ---- looks
  void RefreshItemPlacement();
  void UpdateAnimation();
  void EnableHoldingItem(bool enable);
  void SetAnimationController(engine::Ref<ICarryingPose> controller);
  void CheckReminder();
  // Tells it once more, to who wants more than he can carry.
  void RemindAgain();

  void OnCreated() override;
  void OnSeen() override;

 private:
  void LoadReminder();
  void PlaceReminder();
  // Something was taken out.
  void OnItemsTaken();

  InHandItemList inHandItemList;
  StackSway sway_;
  double lastSway_ = 0;
  engine::Ref<CapacityReminder> reminder;
};

}  // namespace game
