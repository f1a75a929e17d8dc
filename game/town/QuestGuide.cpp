/*
 * Tells where daily quests can be done and leads the player there. Lead asks whether the current
 * store will do. If so, it turns the camera to the place or opens the upgrades; if not, it picks a
 * store and loads the town. After the camera's look the player gets a hint to the place, and for
 * some seconds he counts as occupied. BoughtBy and UpgradedBy sort the quests for both the check
 * and the showing, so a new kind of quest has to be handled in both.
 */
#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "framework/EventCenter.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockNode.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestEvents.h"
#include "game/quests/QuestProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/Beckoning.h"
#include "game/stage/Occupation.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/goods/UnlockObject.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/tables/Constant.h"
#include "game/terms/PopUpType.h"
#include "game/town/StorePopUp.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

constexpr float kLookSeconds = 1.5f;
constexpr float kLookAtCarSeconds = 1;

// Whoever was led somewhere gets there before anything else is offered to him.
constexpr double kSecondsToGetThere = 9;
engine::PerRun<double> onHisWayUntil;
bool IsOnHisWay() {
  return engine::Time::Now() < *onHisWayUntil;
}
// Gets the function, not its result, so the time is compared whenever somebody asks and the
// occupation lapses by itself.
const Occupation following{&IsOnHisWay};

bool LookAt(engine::SceneObject* target, float seconds = kLookSeconds) {
  CameraPanManager* camera = CameraPanManager::Instance();
  // Checked before the quests are closed and the popups locked, so a failure leaves the screen as
  // it was.
  if (!target || !camera) return false;
  // The quests would only stand in his way there.
  EventCenter::PostEvent(OnClickPopupBackButton{.PopupType = PopUpType::DailyQuest});
  BasePopup::SetAllInteractable(false);
  // Runs after the look. The popups are freed first, because the early return for a missing player
  // or place would otherwise leave them locked. The place is held by a reference that can be
  // tested, since it may be gone by then.
  const auto comeBack = [place = engine::Ref(target)] {
    BasePopup::SetAllInteractable(true);
    MainPlayerController* player = MainPlayerController::Instance();
    if (!player || !place) return;
    player->HintAt(*place);
    *onHisWayUntil = engine::Time::Now() + kSecondsToGetThere;
    if (place->Find<UnlockObject>()) Beckoning::Start(*place);  // he may have had it in view all the time
  };
  camera->SetUpCameraEvent(target, seconds, {UIManager::Instance(), comeBack}, true);
  return true;
}
bool LookAt(const engine::Component* station) {
  // The stations' getters may come back with nothing; that counts as a failed look.
  return station && LookAt(&station->Owner());
}

void OpenUpgrades(UpgradeCategory category) {
  UIManager* interface = UIManager::Instance();
  EventCenter::PostEvent(HideDailyQuestPopupEvent{.IsHide = true});
  // Undoes the hiding above, once the panel calls it.
  const engine::Callback<> back(interface,
                                [] { EventCenter::PostEvent(HideDailyQuestPopupEvent{.IsHide = false}); });
  // The panel is given a number one lower than the category's: category 1 becomes 0.
  interface->OpenUpgradePanel({}, back, static_cast<int>(category) - 1);
}

bool AreCarsUnlocked(MapName store) {
  const std::string* node = CarDeliveryConfigTable::UnlockNodeKeys().Find(store);
  // A store without a node for cars has none. Otherwise the node must be bought and also count as
  // unlocked for the remodel system.
  return node && SaveDataManager::Instance().HasBought(*node) &&
         RemodelSystemManager::Instance().IsUnlocked(store, *node);
}

std::optional<UnlockType> BoughtBy(DailyQuestType quest) {
  // Empty for a quest that isn't about buying, which the callers use as their test for the kind.
  switch (quest) {
    case DailyQuestType::PurchaseField: return UnlockType::Field;
    case DailyQuestType::PurchaseStand: return UnlockType::Stand;
    case DailyQuestType::PurchaseMachine: return UnlockType::Machine;
    default: return {};
  }
}
std::optional<UpgradeCategory> UpgradedBy(DailyQuestType quest) {
  switch (quest) {
    case DailyQuestType::UpgradeWorker: return UpgradeCategory::Worker;
    case DailyQuestType::UpgradeAnimal: return UpgradeCategory::Animal;
    case DailyQuestType::UpgradeMachine: return UpgradeCategory::Machine;
    default: return {};
  }
}

bool IsForEveryStore(DailyQuestType quest) {
  return std::ranges::find(Constant::ALL_STORE_QUESTS, quest) != Constant::ALL_STORE_QUESTS.end();
}

// Where a quest can be done that can't be done here. A quest for every store can be done in the one before;
// from the last of those that sell candy that is the fifth.
MapName StoreFor(DailyQuestType quest) {
  if (!IsForEveryStore(quest)) return Saved::TodayQuestStore();
  const MapName here = Saved::CurrentMap();
  if (here == MapName::Map7_CandyStore) return MapName::Map5_ArtsAndCrafts;
  // The store before is the one with the next lower number, so 4 leads to 3. The first has none
  // before it and stands for itself, which makes Travel give up.
  return here == MapName::Map1_FarmersMarket ? here : static_cast<MapName>(static_cast<int>(here) - 1);
}

// Whoever is in the only store for it by then looks for another one in the town. What every store has will
// be here, too, before long.
bool Travel(DailyQuestType quest) {
  const MapName store = StoreFor(quest);
  const bool isHere = store == Saved::CurrentMap();
  if (isHere && IsForEveryStore(quest)) return false;
  // With None he arrives in the town without a target. Set before the scene is loaded, so that it
  // is there when the town begins.
  StorePopUp::SetTargetStore(isHere ? MapName::None : store);
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  SceneLoader::Instance().LoadScene(LoadSceneType::Overworld, true);
  return true;
}

class QuestGuide : public IQuestPlaces {
 public:
  bool IsInStore() const override {
    const UnlockManager* nodes = UnlockManager::Instance();
    return CurrentPlace::Get() == LoadSceneType::CurrentMap && nodes && nodes->IsInit();
  }
  bool HasBuyable(UnlockType kind) const override {
    // Uses the UnlockManager without a check, as PickBuyable does, so IsInStore has to be true
    // before either is asked.
    return !UnlockManager::Instance()->GetUnlockableItems(kind).empty();
  }
  std::optional<int> PickBuyable(UnlockType kind) const override {
    const std::vector<int> items = UnlockManager::Instance()->GetUnlockableItems(kind);
    // An empty list has no index to draw from, so it has to be ruled out before the random pick.
    if (items.empty()) return {};
    return items[engine::Random::Shared().Range(0, static_cast<int>(items.size()))];
  }
  // Asks about the first store wherever the player is, while CanBeDoneHere asks about the store he
  // is in.
  bool HasCarOrders() const override { return AreCarsUnlocked(MapName::Map1_FarmersMarket); }

  bool Lead(DailyQuestType quest, int itemId) override {
    // Counts as done, so nobody is sent travelling while the store's managers aren't there. What
    // follows uses both without checking again.
    if (!UnlockManager::Instance() || !ProcessorsManager::Instance()) return true;
    return CanBeDoneHere(quest, itemId) ? ShowPlace(quest, itemId) : Travel(quest);
  }

 private:
  static bool CanBeDoneHere(DailyQuestType quest, int itemId) {
    // A purchase must match the very item, not just its kind: another stand for sale doesn't help
    // a quest for this one.
    if (const auto kind = BoughtBy(quest)) return UnlockManager::Instance()->HasUnlockableNode(*kind, itemId);
    if (const auto category = UpgradedBy(quest)) {
      return MapUpgradeConfigTable::Instance().IsUpgradeAvailable(*category);
    }
    const ProcessorsManager& stations = *ProcessorsManager::Instance();
    switch (quest) {
      case DailyQuestType::CarOrder: return AreCarsUnlocked(Saved::CurrentMap());
      case DailyQuestType::StockShelves: return stations.HasActiveShelves();
      case DailyQuestType::MakeProducts: return stations.HasActiveFoodProcessors();
      // Collecting cash and whatever else isn't named above needs a register.
      default: return stations.HasActiveCashRegister();
    }
  }

  static bool ShowPlace(DailyQuestType quest, int itemId) {
    if (const auto kind = BoughtBy(quest)) {
      // Uses the node unchecked, relying on CanBeDoneHere having just found one for the same kind
      // and item.
      return LookAt(UnlockManager::Instance()->GetActiveNode(*kind, itemId)->UnlockPlotTransform());
    }
    if (const auto category = UpgradedBy(quest)) {
      OpenUpgrades(*category);
      return true;
    }
    const ProcessorsManager& stations = *ProcessorsManager::Instance();
    switch (quest) {
      case DailyQuestType::CarOrder: return ShowCar();
      case DailyQuestType::CollectCash: return LookAt(stations.GetRegisterWithMostMoney());
      case DailyQuestType::StockShelves: return LookAt(stations.GetShelfWithLeastItem());
      case DailyQuestType::MakeProducts: return LookAt(stations.GetFoodProcessorWithLeastItem());
      // The one look whose result is passed over: Lead reports success here even if the camera
      // didn't turn.
      default: LookAt(stations.GetRegisterWithMostCustomer()); return true;
    }
  }

  static bool ShowCar() {
    const CarDeliveryManager* cars = CarDeliveryManager::Instance();
    // Having cars unlocked doesn't mean that a delivery is on. Without one this is false, and he
    // isn't sent to another store for it.
    return cars && cars->IsCarDeliveryActive() && LookAt(cars->CarWaitPoint(), kLookAtCarSeconds);
  }
};
QuestGuide questGuide;

}  // namespace

}  // namespace game
