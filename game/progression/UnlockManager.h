#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "game/growth/OwnedNodes.h"
#include "game/stage/ManagerBase.h"
#include "game/terms/UnlockType.h"

namespace game {

class UnlockNode;
struct MapUnlockConfigData;
struct OnBuyNodeWithData;
enum class MapName : int;

// Builds the graph of a store from what the player has bought, and lays out the pads of what he can buy next.
class UnlockManager : public ManagerBase<UnlockManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<UnlockManager>(); }

  void Init() override;
  bool IsInit() const { return isInit; }
  // The start money is picked up: the first pad appears.
  void InitRoot();
  // Its pad is there. Until then nobody gets at the menu.
  void OnRootPlotShown();

  // Bought, and not waiting to be built anew.
  static bool IsNodeUnlocked(const std::string& key) { return OwnedNodes::IsNodeUnlocked(key); }
  // The next store that can be opened; `None` when there is none.
  static MapName GetUnlockableMap() { return OwnedNodes::GetUnlockableMap(); }
  // The one that the current store leads to.
  static MapName GetNextMap();
  // The camera will go to what can be bought next, so that nothing else should come up now.
  static bool PansToNextNode(const MapUnlockConfigData& bought);

  // ---- what stands in the store
  bool HasObjectUnlocked(UnlockType type) const { return GetObjectUnlockNum(type) > 0; }
  int GetObjectUnlockNum(UnlockType type) const { return Of(type).unlockedNum; }
  void AddUnlockedNum(UnlockType type);

  // ---- what can be bought now
  bool HasUnlockableNode(UnlockType type, int itemId) const { return GetActiveNode(type, itemId); }
  UnlockNode* GetActiveNode(UnlockType type, int itemId) const;
  // What those of that type make, each once for every node: a trash bin makes nothing.
  std::vector<int> GetUnlockableItems(UnlockType type) const;
  bool IsActiveNode(UnlockNode& node) const;
  void AddActiveNode(UnlockNode& node);
  void RemoveActiveNode(UnlockNode& node);

  void OnCreated() override;

 private:
  struct Kind {
    std::vector<engine::Ref<UnlockNode>> activeNodes;
    int unlockedNum = 0;
  };
  static constexpr size_t kKinds = 8;

  Kind& Of(UnlockType type) { return kinds[static_cast<size_t>(type)]; }
  const Kind& Of(UnlockType type) const { return kinds[static_cast<size_t>(type)]; }

  void BuildGraph();
  void EventBuyNodeCompleteCallback(OnBuyNodeWithData& event);
  // Whether a node on the way that the player is shown has become one that he can buy.
  bool TryActivateNextPlots(const std::vector<std::string>& keys);

  bool isInit = false;
  bool isGraphBuilt = false;
  bool isRootAwaited = false;  // the menu is locked until its pad is there
  std::set<std::string> checkedKeyList;
  std::array<Kind, kKinds> kinds;
};

}  // namespace game
