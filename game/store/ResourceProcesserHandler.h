#pragma once

#include "game/store/InHandItemsController.h"
#include "game/store/ResourceItemTransformer.h"

namespace game {

class ResourceProcessor;
class TrashBin;

// The hands of a carrier: all that is given to a station or taken from one goes through them. The player's
// reach what his pet carries, too.
class ResourceProcesserHandler : public engine::Component {
 public:
  using Items = InHandItemList::Items;
  using Objects = InHandItemList::Objects;

  engine::Ref<InHandItemsController> _inHandItemsController;
  engine::Ref<ResourceItemTransformer> _resourceItemTransformer;

  static engine::FieldList<ResourceProcesserHandler> Fields();

  // Gives the station what it takes of what is carried, then takes what it has to give: up to
  // `requestProducedNum` goods, as many as can be carried when that is 0. `itemId` says which good is meant
  // where a station has several. The callback comes once, as soon as everything is on its way.
  void HandleResourceProcessorItem(ResourceProcessor& resourceProcessor, int requestProducedNum, int itemId,
                                   engine::Callback<> callback = {});
  void ThrowItemsToTrashBin(TrashBin* trashBin, const Items& consumingObjects,
                            engine::Callback<> callback = {});
  // The carrier leaves: whatever still flies ends.
  void OnChangeMap();

  // ---- what is carried, the pet's included
  void RefreshItemPlacement();
  int GetFreeSlotNum() const;
  int GetItemNumById(int id) const;
  int GetItemNum() const;
  // Takes them out, the pet's first.
  Objects GetItemsInHandById(int id, int requestNum);
};

}  // namespace game
