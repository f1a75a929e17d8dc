#pragma once

#include <vector>

#include "game/stage/MonoInstance.h"
#include "game/town/OverWorldStartPos.h"

namespace game {

class StoreNode;

// The town between the stores, through which the player drives. It knows where each store is.
class OverWorldManager : public MonoSingleton<OverWorldManager> {
 public:
  OverWorldStartPos startPos;
  std::vector<engine::Ref<StoreNode>> storeNodeLists;  // each store once, in the order in which one pages
  int CurrStoreNodeIndex = 0;                          // whose page is shown, or was last

  static engine::FieldList<OverWorldManager> Fields();

  int StoreNum() const { return static_cast<int>(storeNodeLists.size()); }
  MapName CurrentMap() const;
  // Page on, from the last store to the first, and take the car there.
  MapName GetNextStore() { return Page(1); }
  MapName GetPrevStore() { return Page(-1); }

  // Where the car stands when the player has come out of the current store.
  engine::SceneObject* GetStartTransform() const;
  // None for a store that the town doesn't have.
  engine::SceneObject* GetStoreTransform(MapName mapName) const;
  // A page that the player has come to by paging goes when he drives on.
  void OnCarSetsOff();

  void OnCreated() override;
  void OnStart() override;

 private:
  MapName Page(int step);
  StoreNode* Find(MapName mapName) const;
};

}  // namespace game
