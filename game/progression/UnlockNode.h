#pragma once

#include <functional>
#include <optional>
#include <set>

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/terms/UnlockType.h"

namespace game {

class UnlockManager;

// Where a node of the store's graph stands in the scene: its pad as long as it can be bought, and then what
// it reveals.
class UnlockNode : public engine::Component {
 public:
  std::string Key;
  engine::Ref<engine::SceneObject> unlockObjectTransform;
  engine::Ref<engine::SceneObject> unlockPlotTransform;
  engine::Ref<engine::SceneObject> warpPos;  // where the player is put, out of the way; none lets him stand
  engine::TemplateRef unlockObjectTemplateRef;
  game::UnlockType unlockType{};
  int produceItemId = -1;

  static engine::FieldList<UnlockNode> Fields();

  // Those of the scene, in the order in which they were made. None for a key that it has no node of.
  static UnlockNode* TryGetUnlockNode(const std::string& key);
  static std::vector<UnlockNode*> UnlockNodeList();

  game::UnlockType UnlockType() const { return unlockType; }
  int ProduceItemId() const { return produceItemId; }
  engine::SceneObject* UnlockPlotTransform() const { return unlockObjectTransform.Get(); }
  // None for a key that the graph doesn't have: such a node does nothing.
  const MapUnlockConfigTable::Row& MapConfigData();
  // All nodes on the way to this one are unlocked; none until it was computed.
  std::optional<bool> IsPrevNodesUnlocked() const { return isPrevNodesUnlocked; }

  // ---- when the store is entered, each for all nodes before the next
  // Brings to an end what was interrupted when the game was left.
  void CheckIfAlreadyUnlocked();
  void Init();
  void InitUnlockPlot();

  // ---- while it is played
  // A node before it was bought. False when it can't be bought yet.
  bool TryActivateNode();
  bool TryShowUnlockPlot(bool isInit);
  // It is bought, and saved already.
  void Unlock(bool isInit);

  // ---- in a store that is built anew
  // It is bought once more: a building may take its time.
  void Rebuild();
  void ShowConstructingAnimation();
  void OnConstructionEnd();

  void OnCreated() override;

 private:
  void TakeWhatWasWatched();
  // One that no timer holds up any more.
  void EndOldConstruction();

  bool CheckIfPrevNodeUnlocked();
  bool AreWaysUnlocked();
  bool CheckIfOverworldEntranceUnlocked();
  bool TryActivateStore();
  bool IsHiredOnPad();
  void CountIn(UnlockManager& graph);
  void PostUnlocked();
  template <class T>
  void Reveal(std::function<void(T&)> prepare, std::function<void(T&)> show);
  void UnlockWorker(bool isInit);
  void UnlockBuilding(bool isInit);
  void ExpandMart(bool isInit);

  MapUnlockConfigTable::Row mapConfigData;
  std::optional<bool> isPrevNodesUnlocked;
  bool initCheckAllRequirement = false;
  std::set<std::string> checkedKeyList;
};

}  // namespace game
