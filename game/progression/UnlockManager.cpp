#include "game/progression/UnlockManager.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/IWayOut.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/StartMoneyItem.h"
#include "game/progression/UnlockNode.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UnlockManager> registeredUnlockManager;

MapUnlockConfigTable& Graph() {
  return MapUnlockConfigTable::Instance();
}

// The first pad comes with the last of the start money. A player who has all of it needs the pad, whatever
// the tutorial remembers.
bool IsStartMoneyMissing() {
  return PlayerPrefsProperties::CurrentTutorialGuide() == TutorialGuideStep::PickUpMoney &&
         !PlayerPrefsProperties::HasStartMoney();
}

}  // namespace

void UnlockManager::OnCreated() {
  ManagerBase::OnCreated();
  EventCenter::RegisterEvent<OnBuyNodeWithData, &UnlockManager::EventBuyNodeCompleteCallback>(this);
  engine::Facts::Add("nodes", *this, [] { return std::to_string(PlayerPrefsProperties::UserLevel()); });
}

void UnlockManager::Init() {
  if (isInit) return;
  if (!IsStartMoneyMissing()) BuildGraph();
  EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
  if (auto* expansions = MartExpansionManager::Instance()) expansions->InitExpandMart();
  isInit = true;
}

void UnlockManager::BuildGraph() {
  isGraphBuilt = true;
  OwnedNodes::FollowPlan();
  const std::vector<UnlockNode*> nodes = UnlockNode::UnlockNodeList();
  for (UnlockNode* node : nodes) node->CheckIfAlreadyUnlocked();
  for (UnlockNode* node : nodes) node->Init();
  for (UnlockNode* node : nodes) node->InitUnlockPlot();
}

void UnlockManager::InitRoot() {
  UnlockNode* root = UnlockNode::TryGetUnlockNode(Graph().RootKey());
  isRootAwaited = true;
  if (root && !std::exchange(isGraphBuilt, true)) {
    root->Init();
    root->InitUnlockPlot();
    if (Contains(Of(root->UnlockType()).activeNodes, root)) return;  // its pad is on its way
  }
  OnRootPlotShown();
}

void UnlockManager::OnRootPlotShown() {
  if (std::exchange(isRootAwaited, false)) EventCenter::PostEvent(LockMainMenuEvent{.IsLock = false});
}

MapName UnlockManager::GetNextMap() {
  const MapName current = PlayerPrefsProperties::CurrentMap();
  if (current == MapName::Map5_ArtsAndCrafts) return MapName::Map7_CandyStore;
  return static_cast<MapName>(static_cast<int>(current) + 1);
}

bool UnlockManager::PansToNextNode(const MapUnlockConfigData& bought) {
  for (const std::string& key : bought.NextNodeList) {
    if (const auto next = Graph().TryGetUnlockConfigData(key)) return next->PanCameraOnRevealNode;
  }
  return false;
}

// ---- what stands in the store

void UnlockManager::AddUnlockedNum(UnlockType type) {
  if (++Of(type).unlockedNum == 1 && type == UnlockType::Worker) {
    EventCenter::PostEvent<OnMeetWorkerBoostRequirement>();
  }
}

// ---- what can be bought now

UnlockNode* UnlockManager::GetActiveNode(UnlockType type, int itemId) const {
  for (const auto& node : Of(type).activeNodes) {
    if (node && node->ProduceItemId() == itemId) return node.Get();
  }
  return nullptr;
}

std::vector<int> UnlockManager::GetUnlockableItems(UnlockType type) const {
  std::vector<int> items;
  for (const auto& node : Of(type).activeNodes) {
    if (node && node->ProduceItemId() >= 0) items.push_back(node->ProduceItemId());
  }
  return items;
}

bool UnlockManager::IsActiveNode(UnlockNode& node) const {
  return Contains(Of(node.UnlockType()).activeNodes, &node);
}
void UnlockManager::AddActiveNode(UnlockNode& node) {
  AddOnce(Of(node.UnlockType()).activeNodes, &node);
}
void UnlockManager::RemoveActiveNode(UnlockNode& node) {
  std::erase(Of(node.UnlockType()).activeNodes, engine::Ref<UnlockNode>(&node));
}

// ---- after a purchase

void UnlockManager::EventBuyNodeCompleteCallback(OnBuyNodeWithData& event) {
  const auto bought = Graph().TryGetUnlockConfigData(event.Key);
  if (!bought) return;
  checkedKeyList.clear();
  if (!TryActivateNextPlots(bought->NextNodeList) && bought->IsNextRequiredNode) {
    if (auto* player = MainPlayerController::Instance()) player->SetTargetGuideArrowRenderer(nullptr);
    EventCenter::PostEvent<CheckIfChangeTargetPlotEvent>();
  }
  if (bought->BuyItemType == BuyObjectType::Store) return;
  const MapName map = PlayerPrefsProperties::CurrentMap();
  StoreProgressManager::Instance().IncrementUnlockedNum(map,
                                                        bought->BuyItemType == BuyObjectType::MartExpansion);
  SaveDataManager::Instance().IncrementUpgradeCounts(map);
  IWayOut* exit = IWayOut::Current();
  const bool isComplete = StoreProgressManager::Instance().GetStoreProgress(map) >= 1;
  if (!isComplete || SceneLoader::IsLiveEventLevel()) return;
  RemodelSystemManager::Instance().UpdateStatus();
  if (exit) exit->Celebrate(MapName::None);
}

// Goes on through what the player has, up to the first node on each way that he hasn't.
bool UnlockManager::TryActivateNextPlots(const std::vector<std::string>& keys) {
  bool isWayShown = false;
  for (const std::string& key : keys) {
    UnlockNode* node = UnlockNode::TryGetUnlockNode(key);
    if (!checkedKeyList.insert(key).second || !node) continue;
    const auto row = Graph().TryGetUnlockConfigData(key);
    if (row && IsNodeUnlocked(key)) {
      isWayShown |= TryActivateNextPlots(row->NextNodeList);
    } else if (node->TryActivateNode()) {
      isWayShown |= row->IsNextRequiredNode;
    }
  }
  return isWayShown;
}

}  // namespace game
