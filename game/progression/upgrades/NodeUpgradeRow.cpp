/*
 * Draws and sells the upgrades of one table entry, for the player himself or for a node of the
 * store. SetUp must come first, since everything else reads the entry it stores. The price list of
 * a track also gives its length, and the saved level is the index of the next price. Upgrade takes
 * payment, saves the new level during the purchase, and then brings the running store into line
 * through Apply, which reads that level back. Player and node take separate ways throughout: they
 * have different saved values, and only nodes count for the store's progress.
 */
#include "game/progression/upgrades/NodeUpgradeRow.h"

#include "framework/EventCenter.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/stage/SceneLoader.h"
#include "game/store/StoreProperties.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

// Black hides the colours of a portrait and leaves its shape; white leaves the picture as it is.
const engine::Color kSilhouette{0, 0, 0, 0.35f};
const engine::Color kWhite{1, 1, 1, 1};

// The player would fall under the default too, but he is never locked.
std::string LockedKey(UpgradeCategory category) {
  switch (category) {
    case UpgradeCategory::Animal: return "UpgradeLocked_Animal";
    case UpgradeCategory::Machine: return "UpgradeLocked_Machine";
    default: return "UpgradeLocked_Worker";
  }
}

}  // namespace

engine::FieldList<NodeUpgradeRow> NodeUpgradeRow::Fields() {
  return UpgradeRow::Fields() + engine::Fields<&NodeUpgradeRow::lockedText>();
}

UpgradeCategory NodeUpgradeRow::Category() const {
  return upgradeData->Category;
}

void NodeUpgradeRow::SetUp(const Data& data) {
  // Stored before anything else, because the portrait, the category and the lock are all read from
  // it.
  upgradeData = data;
  ShowPortrait();
  const bool isUnlocked = IsUnlocked();
  portraitImage->Tint = isUnlocked ? kWhite : kSilhouette;
  // The function holds its own copies of the flag and of the shared entry, so it can still run
  // after SetUp has returned.
  Wording::Put(*portraitName, [=] { return isUnlocked ? LocalizedName(data->nameKey) : "???"; });
  Wording::Put(*lockedText, isUnlocked ? "" : LockedKey(Category()));
  lockedText->Owner().SetActive(!isUnlocked);
}

bool NodeUpgradeRow::IsUnlocked() const {
  // The player is answered for first, so his entry's node key is never looked up.
  return IsPlayer() || UnlockManager::IsNodeUnlocked(upgradeData->nodeKey);
}

engine::IconRef NodeUpgradeRow::GetPortrait(const InGameDataManager& pictures) const {
  switch (Category()) {
    case UpgradeCategory::Player: return pictures.GetPlayerPortrait();
    case UpgradeCategory::Worker: return pictures.GetWorkerPortrait(upgradeData->WorkerType);
    // Animals and machines are both food processors here and share one set of portraits.
    default: return pictures.GetFoodProcessorPortrait(upgradeData->FoodProcessorType);
  }
}

// ---- tracks

const std::vector<int>& NodeUpgradeRow::Prices(UpgradeTrack track) const {
  // With prices 100, 200 and 400, level 0 pays 100 next, level 2 pays 400, and level 3 is the
  // last. An empty list means that there is no such track.
  return track == UpgradeTrack::Stack ? upgradeData->stackRequires : upgradeData->speedRequires;
}

int NodeUpgradeRow::Level(UpgradeTrack track) const {
  const bool isStack = track == UpgradeTrack::Stack;
  if (IsPlayer()) return isStack ? Saved::PlayerStackUpgradeLevel() : Saved::PlayerSpeedUpgradeLevel();
  const std::string& node = upgradeData->nodeKey;
  return isStack ? Saved::GetStackLevel(node) : Saved::GetSpeedLevel(node);
}

CurrencyType NodeUpgradeRow::CurrencyFor(const MapUpgradeConfigData& data) {
  const bool isPlayer = data.Category == UpgradeCategory::Player;
  return SceneLoader::IsLiveEventLevel() && !isPlayer ? CurrencyType::Energy : CurrencyType::Money;
}

bool NodeUpgradeRow::CanAfford(UpgradeTrack track) const {
  // The order matters: Price indexes the list by level, so an empty track and a finished one must
  // be ruled out before it is asked. A step for a video has a price below 0 and doesn't count as
  // affordable.
  return Has(track) && !IsMax(track) && Price(track) >= 0 && Wallet::Of(Currency()).Has(Price(track));
}

bool NodeUpgradeRow::HasAffordable() const {
  return !IsLocked() && IsUnlocked() && (CanAfford(UpgradeTrack::Stack) || CanAfford(UpgradeTrack::Speed));
}

void NodeUpgradeRow::PutLevel(engine::Label& label, UpgradeTrack track, bool isNextShown) const {
  using Text = LocalizationHelperBase;
  // A saved level beyond the list is shown as the last one: with three prices, 5 reads as 3.
  const int level = std::min(Level(track), LastLevel(track));
  const std::string value = ValueText(track, level);
  const std::string next = isNextShown ? ValueText(track, level + 1) : "";
  const char* key = track == UpgradeTrack::Stack ? "Upgrade_Stack" : "Upgrade_Speed";
  // The values are copied in, while the words around them are fetched each time the function runs.
  Wording::Put(label, [=] {
    return Text::GetText(key) + " " + (next.empty() ? value : Text::FormatText("Upgrade_Step", value, next));
  });
}

std::string NodeUpgradeRow::ValueText(UpgradeTrack track, int level) const {
  if (track == UpgradeTrack::Stack) return std::to_string(upgradeData->GetStackValue(level));
  // One decimal is always shown: 1.5 gives ×1.5 and 2 gives ×2.0.
  return engine::Format("×{0:F1}", upgradeData->GetSpeedValue(level));
}

void NodeUpgradeRow::PutPrice(engine::Label& label, UpgradeTrack track) const {
  // Asked first, because past the last step there is no price to read.
  IsMax(track) ? Wording::Put(label, "Upgrade_Max") : Wording::PutPrice(label, Price(track));
}

// ---- a step

bool NodeUpgradeRow::Upgrade(UpgradeTrack track, Purchase step) {
  // Replaces whatever grant the step came with. It refers to this call's own variables, so it has
  // to run inside TryBuy and must not be kept for later.
  step.Grant = [&] { SaveLevel(track, Level(track) + 1); };
  if (!step.TryBuy()) return false;
  if (!IsPlayer()) {
    MapUpgradeConfigTable::Instance().AddUpgraded();
    framework::EventCenter::PostEvent<UpdateStoreProgressEvent>();
  }
  // Works from the saved level, so it has to follow the purchase that raised it.
  Apply(track);
  Celebrate();
  if (upgradeData->IsMaxLevel()) MapUpgradeConfigTable::Instance().RemoveUpgradeAvailable(Category());
  framework::EventCenter::PostEvent(OnUpgradeEvent{.Category = Category()});
  return true;
}

void NodeUpgradeRow::SaveLevel(UpgradeTrack track, int level) {
  const bool isStack = track == UpgradeTrack::Stack;
  // Picks one of the player's two saved values and sets it; he has no node key, and his steps
  // aren't added to the map's upgrade count.
  if (IsPlayer())
    return (isStack ? Saved::PlayerStackUpgradeLevel : Saved::PlayerSpeedUpgradeLevel).Set(level);
  SaveDataManager::Instance().IncrementUpgradeCounts(Saved::CurrentMap());
  isStack ? Saved::SetStackLevel(upgradeData->nodeKey, level)
          : Saved::SetSpeedLevel(upgradeData->nodeKey, level);
}

void NodeUpgradeRow::Apply(UpgradeTrack track) {
  // The level is already saved, so if neither the player's controller nor a worker or machine is
  // found, nothing running is changed.
  const int level = Level(track);
  const bool isStack = track == UpgradeTrack::Stack;
  if (IsPlayer()) {
    if (!isStack) return Saved::PlayerSpeed.Set(upgradeData->GetSpeedValue(level));
    // The capacity is stored before the controller is told to set it, and it is stored even when
    // there is no controller.
    Saved::PlayerUpgradeInHandCapacity.Set(upgradeData->GetStackValue(level));
    if (auto* player = MainPlayerController::Instance()) player->SetPlayerInHandCapacity();
  } else if (ResourceHandler* worker = upgradeData->TargetWorkerResourceHandler()) {
    // A worker is looked for first, and a machine only if there is none. Each track changes its
    // own value and leaves the other alone.
    if (!isStack) return worker->SetUpgradeSpeed(upgradeData->GetSpeedValue(level));
    worker->_inHandItemsController->SetInHandCapacity(upgradeData->GetStackValue(level));
  } else if (FoodProcessor* machine = upgradeData->TargetFoodProcess()) {
    if (!isStack) {
      machine->upgradeSpeedValue = upgradeData->GetSpeedValue(level);
    } else {
      machine->RefreshStackValue(upgradeData->GetStackValue(level));
    }
  }
}

engine::SceneObject* NodeUpgradeRow::Target() const {
  // Turns a component that isn't there into null instead of asking it for its owner.
  const auto owner = [](engine::Component* component) { return component ? &component->Owner() : nullptr; };
  switch (Category()) {
    case UpgradeCategory::Player: return owner(MainPlayerController::Instance());
    case UpgradeCategory::Worker: return owner(upgradeData->TargetWorkerResourceHandler());
    default: return owner(upgradeData->TargetFoodProcess());
  }
}

// ---- for the analytics

std::string NodeUpgradeRow::GetLogItemType(UpgradeTrack track) const {
  if (IsPlayer()) return "upgrade_stack_player";
  const std::string what = track == UpgradeTrack::Stack ? "upgrade_stack_" : "upgrade_speed_";
  return what + (Category() == UpgradeCategory::Worker ? "worker" : "machine");
}

std::string NodeUpgradeRow::GetLogItemName(UpgradeTrack track) const {
  if (IsPlayer()) return "upgrade_stack_player";
  std::string name = upgradeData->nameKey;
  // Changes a copy, so the table's key keeps its commas: "a,b" is logged as "a_b".
  std::ranges::replace(name, ',', '_');
  return (track == UpgradeTrack::Stack ? "upgrade_stack_" : "upgrade_speed_") + name;
}

std::string NodeUpgradeRow::GetLogChoice(UpgradeTrack track) const {
  // One side has to be a std::string, since two plain character pointers can't be added.
  return (track == UpgradeTrack::Stack ? "upgrade_stack_" : "upgrade_speed_") +
         (IsPlayer() ? std::string("player") : upgradeData->nodeKey);
}

}  // namespace game
