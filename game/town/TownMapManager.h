#pragma once

#include <vector>

#include "engine/ui/Group.h"
#include "engine/ui/ScrollView.h"
#include "game/stage/MonoInstance.h"

namespace game {

class TownMapStoreUIController;
class TownMapStoreUi;
enum class MapName : int;

// The town as a map that a finger moves, for those who don't drive through it. A store that is tapped comes
// close, and its page opens below it.
class TownMapManager : public MonoSingleton<TownMapManager> {
 public:
  std::vector<engine::Ref<TownMapStoreUIController>> storeUILists;  // each store once
  engine::Ref<TownMapStoreUi> townMapStoreUi;
  engine::Ref<engine::ScrollView> townMapScrollRect;
  engine::Ref<engine::Group> scrollRectCanvasGroup;
  glm::vec3 zoomInScale{1.75f, 1.75f, 1};
  int CurrStoreNodeIndex = 0;

  static engine::FieldList<TownMapManager> Fields();

  int StoreNum() const { return static_cast<int>(storeUILists.size()); }
  MapName CurrentMap() const;
  // None for a store that the map doesn't have.
  TownMapStoreUIController* Find(MapName store) const;

  void SelectStore(int index);
  void UnSelectStore();
  void EnableScrollView(bool isEnabled);
  void UpdateScrollViewPosition(MapName store);
  void PlayStoreUnlockAnimation();
  void OnRemodelComplete();

  void OnCreated() override;
  void OnStart() override;

 private:
  TownMapStoreUIController& Current() const { return *storeUILists[CurrStoreNodeIndex]; }
  engine::FrameTask Zoom(glm::vec2 place, glm::vec3 scale, bool endsFree);
  void OnLoadingScreenGone();

  engine::TaskHandle zoomFrameTask;
  glm::vec2 currentScrollPos{0};  // before it came close
};

}  // namespace game
