#include "game/progression/UnlockNode.h"

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/RemodelBuildTimerConfig.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/pass/PassEvents.h"
#include "game/popups/SideMenu.h"
#include "game/progression/ConstructingNode.h"
#include "game/progression/IWayOut.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/ProgressionProperties.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockPlotPool.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/RateMeHelper.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/building/InGameDataManager.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/building/StoreManager.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/PlaceBesidePlayer.h"
#include "game/store/people/WorkerController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/tables/Constant.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UnlockNode> registeredUnlockNode;

engine::PerRun<engine::OrderedMap<std::string, engine::Ref<UnlockNode>>> unlockNodes;
void ForgetNodes() {
  unlockNodes->clear();
}
const framework::Hears<OnEnterOverWorldEvent, &ForgetNodes> forgetsNodes;

constexpr std::string_view kSugarBoothExpansion = "1_12";
constexpr int kSugarBoothCash = 90;

// While the store is being entered, unless the player has just begun to play.
bool IsShownAtInit() {
  return PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::PickUpMoney;
}

bool CanOpenNextStore() {
  const MapName next = UnlockManager::GetNextMap();
  return !SaveDataManager::Instance().IsStoreUnlock(next) &&
         StoreConfigTable::Instance().CheckMapAvailable(next);
}

// Where no pad sells it, the next store is open as soon as the one before is complete.
void OpenNextStore() {
  if (!CanOpenNextStore()) return;
  const MapName next = UnlockManager::GetNextMap();
  SaveDataManager::Instance().UnlockMap(next);
  if (EnableFeatureTable::EnableSimplifiedTownMap()) PlayerPrefsProperties::UnlockingStore.Set(next);
}

void LoadParkedCar() {
  if (auto* exit = IWayOut::Current()) exit->LoadCarObject();
}

void GoOnWithPopups() {
  Offers::Begin(OfferMoment::Purchase);
}

}  // namespace

engine::FieldList<UnlockNode> UnlockNode::Fields() {
  return engine::Fields<&UnlockNode::Key, &UnlockNode::unlockObjectTransform,
                        &UnlockNode::unlockPlotTransform, &UnlockNode::warpPos,
                        &UnlockNode::unlockObjectTemplateRef, &UnlockNode::unlockType,
                        &UnlockNode::produceItemId>();
}

void UnlockNode::OnCreated() {
  (*unlockNodes)[Key] = this;
}

const MapUnlockConfigTable::Row& UnlockNode::MapConfigData() {
  if (!mapConfigData) mapConfigData = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(Key);
  return mapConfigData;
}

// ---- when the store is entered

void UnlockNode::CheckIfAlreadyUnlocked() {
  if (!MapConfigData()) return;
  TakeWhatWasWatched();
  EndOldConstruction();
}

void UnlockNode::TakeWhatWasWatched() {
  const auto& row = MapConfigData();
  SaveDataManager& player = SaveDataManager::Instance();
  const auto watched = player.TryGetNodeWatchedRvCount(Key);
  if (row->NodeUnlockMethod != NodeUnlockMethod::Rv || !watched || *watched < row->RvRequiredNum) return;
  RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  if (SaveDataManager::Instance().HasBought(Key)) {
    remodel.CheckIfIncrementUnlockNodeLevel(Key);
  } else {
    player.AddPlayerProperties(Key);
    remodel.MatchUnlockNodeLevel(Key);
  }
  player.OnUnlockNodeByRv(Key);
}

void UnlockNode::EndOldConstruction() {
  const auto& row = MapConfigData();
  RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  if (!remodel.IsContructingNode(Key)) return;
  const MapName map = PlayerPrefsProperties::CurrentMap();
  const auto& clock = framework::ServerTimeHelper::Instance();
  if (RemodelBuildTimerConfig::Instance().IsEnableBuildTimer(map, remodel.GetStoreLevel(map)) &&
      (!clock.IsServerTimeSynced() || clock.ServerDateTime() < remodel.GetContructingNodeEndTime(Key))) {
    return;
  }
  remodel.RemoveContructingNodeEndTime(Key);
  remodel.CheckIfIncrementUnlockNodeLevel(Key);
  if (row->BuyItemType == BuyObjectType::Store) return;
  StoreProgressManager::Instance().IncrementUnlockedNum(map,
                                                        row->BuyItemType == BuyObjectType::MartExpansion);
}

void UnlockNode::Init() {
  const auto& row = MapConfigData();
  if (!row) return;
  initCheckAllRequirement = row->CheckAllRequirements();
  if (row->BuyItemType == BuyObjectType::Store && CheckIfOverworldEntranceUnlocked()) {
    if (!EnableFeatureTable::EnableStoreUnlockPlot()) {
      OpenNextStore();
      return LoadParkedCar();
    }
    if (CanOpenNextStore()) {
      TryShowUnlockPlot(IsShownAtInit());
      return;
    }
  } else if (!UnlockManager::IsNodeUnlocked(Key)) {
    if (RemodelSystemManager::Instance().IsContructingNode(Key)) ShowConstructingAnimation();
    return;
  }
  Unlock(true);
}

bool UnlockNode::CheckIfOverworldEntranceUnlocked() {
  const auto isBought = [](const std::string& key) { return SaveDataManager::Instance().HasBought(key); };
  return std::ranges::all_of(MapConfigData()->RequiredNodeList, isBought);
}

void UnlockNode::InitUnlockPlot() {
  const auto& row = MapConfigData();
  if (!row) return;
  if (!isPrevNodesUnlocked) {
    checkedKeyList.clear();
    CheckIfPrevNodeUnlocked();
  }
  if (row->BuyItemType == BuyObjectType::Store || UnlockManager::IsNodeUnlocked(Key)) return;
  if (*isPrevNodesUnlocked) TryShowUnlockPlot(IsShownAtInit());
}

bool UnlockNode::CheckIfPrevNodeUnlocked() {
  isPrevNodesUnlocked = initCheckAllRequirement && AreWaysUnlocked();
  return *isPrevNodesUnlocked;
}

bool UnlockNode::AreWaysUnlocked() {
  for (const std::string& key : MapConfigData()->RequiredNodeList) {
    if (!checkedKeyList.insert(key).second) {
      framework::BvDebug::LogErrorFormat(
          "UnlockNode",
          "CheckIfPrevNodeUnlocked Error! Wrong RequiredNodeList data! Duplicate Required nodeKey={0}", key);
      continue;
    }
    UnlockNode* node = UnlockNode::TryGetUnlockNode(key);
    if (!node || !node->MapConfigData()) continue;
    const auto& known = node->isPrevNodesUnlocked;
    if (!(known ? *known : node->CheckIfPrevNodeUnlocked())) return false;
  }
  return true;
}

// ---- its pad

bool UnlockNode::TryActivateNode() {
  const auto& row = MapConfigData();
  if (!row) return false;
  return row->BuyItemType == BuyObjectType::Store ? TryActivateStore() : TryShowUnlockPlot(false);
}

bool UnlockNode::TryActivateStore() {
  MartExpansionManager::CountUnlocked();
  SaveDataManager& player = SaveDataManager::Instance();
  const MapName next = UnlockManager::GetNextMap();
  if (player.IsStoreUnlock(next)) return true;
  EventCenter::PostEvent<OnUpdateExpansionNumEvent>();

  const StoreConfigTable& stores = StoreConfigTable::Instance();
  const bool isTownSimple = EnableFeatureTable::EnableSimplifiedTownMap();
  IWayOut* exit = IWayOut::Current();
  if (!isTownSimple && EnableFeatureTable::EnableStoreUnlockPlot() && stores.CheckMapAvailable(next)) {
    TryShowUnlockPlot(false);
  } else if (exit) {
    exit->LoadCarObject();
    OpenNextStore();
    const int lastStore = static_cast<int>(stores.DataList().size()) - 1;
    if (static_cast<int>(PlayerPrefsProperties::CurrentMap()) >= lastStore) {
      exit->PlayCameraEvent();
    } else {
      exit->Celebrate(next);
    }
  }
  return true;
}

bool UnlockNode::TryShowUnlockPlot(bool isInit) {
  const auto& row = MapConfigData();
  const RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  if (row->BuyItemType == BuyObjectType::Worker && !IsHiredOnPad()) return false;
  if (row->BuyItemType == BuyObjectType::Store && remodel.IsCurrentStoreRemodel() &&
      SaveDataManager::Instance().IsStoreUnlock(UnlockManager::GetNextMap())) {
    return false;
  }
  // What is paid for already, and only takes its time, isn't sold again.
  if (!row->CheckAllRequirements() || remodel.IsContructingNode(Key)) return false;
  UnlockManager* graph = UnlockManager::Instance();
  UnlockPlotPool* pads = UnlockPlotPool::Instance();
  if (!graph || !pads || !unlockPlotTransform) return false;
  if (graph->IsActiveNode(*this)) return true;  // another way has led here before
  graph->AddActiveNode(*this);
  pads->FetchPlotFromPool(row->BuyItemType, *unlockPlotTransform, Key, isInit);
  return true;
}

// Where there is an office for it, all others are hired there.
bool UnlockNode::IsHiredOnPad() {
  return !HRSystemManager::Instance().IsCurrStoreEnableHRSystem() ||
         MapConfigData()->WorkerType == WorkerType::Cashier;
}

// ---- it is bought

void UnlockNode::Unlock(bool isInit) {
  UnlockManager* graph = UnlockManager::Instance();
  const auto& row = MapConfigData();
  if (!graph || !ProcessorsManager::Instance() || !row) return;
  CountIn(*graph);
  if (!isInit) {
    PostUnlocked();
    MainPlayerController* player = MainPlayerController::Instance();
    if (warpPos && player) player->Owner().SetPosition(warpPos->Position());
  }
  switch (row->BuyItemType) {
    case BuyObjectType::Worker: return UnlockWorker(isInit);
    case BuyObjectType::Building: return UnlockBuilding(isInit);
    case BuyObjectType::MartExpansion: return ExpandMart(isInit);
    case BuyObjectType::Store: return LoadParkedCar();
    default: break;
  }
}

// It stands in the store, and is for sale no more.
void UnlockNode::CountIn(UnlockManager& graph) {
  graph.RemoveActiveNode(*this);
  graph.AddUnlockedNum(unlockType);
  MapUpgradeConfigTable::Instance().AddUpgradeAvailable(Key);
}

void UnlockNode::PostUnlocked() {
  EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = unlockType, .ItemTypeId = produceItemId});
}

// Makes what it reveals. `prepare` has its turn before that wakes up, `show` when it is there.
template <class T>
void UnlockNode::Reveal(std::function<void(T&)> prepare, std::function<void(T&)> show) {
  if (!unlockObjectTemplateRef) return;
  const auto place = [=, this](const engine::Template& loaded) {
    T* revealed = nullptr;
    engine::SceneObject& copy = loaded->Copy(unlockObjectTransform.Get(), [&](engine::SceneObject& made) {
      revealed = made.Find<T>();
      if (!revealed) return;
      revealed->Key = Key;
      prepare(*revealed);
    });
    if (revealed) return show(*revealed);
    copy.Destroy();
  };
  AddressableLoadManager::Instance().LoadSceneObject(unlockObjectTemplateRef, {this, place});
}

void UnlockNode::UnlockWorker(bool isInit) {
  if (!IsHiredOnPad()) return;
  const auto stand = [](WorkerController& worker) {
    engine::SceneObject& place = worker.Owner();
    place.SetLocalPosition(glm::vec3(0));
    place.SetLocalAngles(glm::vec3(0));
    if (IsInsidePlayer(place.Position())) place.SetPosition(FindPlaceBesidePlayer(place.Position()));
  };
  Reveal<WorkerController>(stand, [=](WorkerController& worker) {
    // There he waits for work, too. On his pad he would run into whoever has just paid.
    const glm::vec3 start = worker.Owner().Position();
    if (isInit) {
      StoreManager::Instance()->WaitUntilInitialized({&worker, [&worker, start] { worker.Init(start); }});
      return;
    }
    worker.Init(start);
    CameraPanManager* camera = CameraPanManager::Instance();
    if (HRSystemManager::Instance().IsCurrStoreEnableHRSystem() || !camera) return GoOnWithPopups();
    camera->ShowNews(&worker.Owner(), Constant::WORKER_UNLOCK_CAMERA_TIME,
                     engine::Callback<>::To<&GoOnWithPopups>());
  });
}

void UnlockNode::UnlockBuilding(bool isInit) {
  const auto name = [this](UnlockObject& building) {
    if (MapConfigData()) building.ItemName = MapConfigData()->ItemName;
  };
  Reveal<UnlockObject>(name, [=](UnlockObject& building) {
    auto* field = dynamic_cast<NaturalProducer*>(&building);
    if (field && !isInit && EnableFeatureTable::EnablePurchasedCropsGrowImmediately()) {
      field->GrowImmediately();
    } else {
      building.Init();
    }
  });
}

void UnlockNode::ExpandMart(bool isInit) {
  MartExpansionManager* expansions = MartExpansionManager::Instance();
  if (!expansions) return;
  if (isInit) return expansions->InitUnlockMartExpansion();
  if (Key == kSugarBoothExpansion && EnableFeatureTable::EnableExpansionIncludeSugarBooth()) {
    PlayerPrefsProperties::ExpansionSugarBoothCash.Set(kSugarBoothCash);
  }
  expansions->ExpandMart();
}

// ---- in a store that is built anew

void UnlockNode::Rebuild() {
  RemodelSystemManager& remodel = RemodelSystemManager::Instance();
  const MapName map = PlayerPrefsProperties::CurrentMap();
  const int level = remodel.GetStoreLevel(map);
  if (!MapConfigData() || MapConfigData()->BuyItemType != BuyObjectType::Building ||
      !RemodelBuildTimerConfig::Instance().IsEnableBuildTimer(map, level)) {
    return OnConstructionEnd();
  }
  const auto& clock = framework::ServerTimeHelper::Instance();
  const auto time = engine::TimeSpan::FromSeconds(ConstructingNode::SecondsToBuild());
  if (UnlockManager* graph = UnlockManager::Instance()) graph->RemoveActiveNode(*this);
  remodel.SetContructingNodeEndTime(
      Key, clock.IsServerTimeSynced() ? clock.ServerDateTime() + time : engine::DateTime::Max());
  ShowConstructingAnimation();
}

void UnlockNode::ShowConstructingAnimation() {
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  if (!catalogue) return;
  const engine::TemplateRef site = catalogue->ConstructionBuildingRef();
  const auto place = [=, this](const engine::Template& loaded) {
    framework::BvDebug::Log("Start Upgrading Store !!");
    engine::SceneObject& copy = loaded->Copy(unlockObjectTransform.Get());
    if (auto* construction = copy.Find<ConstructingNode>()) {
      construction->Init(Key, engine::Callback<>::To<&UnlockNode::OnConstructionEnd>(this));
    } else {
      framework::BvDebug::LogErrorFormat("Component \"ConstrcuctingNode\" Not Found In {0} {1}!!", Key,
                                         site.Key);
    }
  };
  AddressableLoadManager::Instance().LoadSceneObject(site, {this, place});
}

void UnlockNode::OnConstructionEnd() {
  const auto& row = MapConfigData();
  if (!row) return;
  RemodelSystemManager::Instance().CheckIfIncrementUnlockNodeLevel(row->NodeKey);
  RateMeHelper::Instance().AddRateMeCounter();
  if (row->BuyItemType == BuyObjectType::MartExpansion) ExpandMart(false);
  if (row->BuyItemType == BuyObjectType::Building) {
    UnlockBuilding(false);
    if (!UnlockManager::PansToNextNode(*row)) GoOnWithPopups();
  }
  if (row->BuyItemType == BuyObjectType::Worker) UnlockWorker(false);
  if (auto* cars = CarDeliveryManager::Instance()) cars->CheckIfUnlockCarDelivery(Key);
  if (UnlockManager* graph = UnlockManager::Instance()) {
    CountIn(*graph);
    if (graph->IsInit()) EventCenter::PostEvent<UpdateStoreProgressEvent>();
  }
  EventCenter::PostEvent(OnBuyNodeWithData{.Key = Key});
  PostUnlocked();
}

// ---- those of the scene

UnlockNode* UnlockNode::TryGetUnlockNode(const std::string& key) {
  const auto* node = unlockNodes->Find(key);
  return node ? node->Get() : nullptr;
}

std::vector<UnlockNode*> UnlockNode::UnlockNodeList() {
  std::vector<UnlockNode*> nodes;
  for (const auto& [key, node] : *unlockNodes) {
    if (node) nodes.push_back(node.Get());
  }
  return nodes;
}

}  // namespace game
