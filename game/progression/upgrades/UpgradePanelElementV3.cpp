#include "game/progression/upgrades/UpgradePanelElementV3.h"

#include "framework/EventCenter.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<UpgradePanelElementV3> registeredUpgradePanelElementV3;

}  // namespace

void UpgradePanelElementV3::Init(const Data& data) {
  upgradeData = data;
  Owner().Name = data->ID();
  Wording::Put(*portraitName, [data] { return LocalizedName(data->NameKey()); });
  ShowPortrait();
  CheckIsUnlockedOrNot();
}

LevelTrackRow::Track UpgradePanelElementV3::GetTrack() const {
  return TrackOf(*upgradeData);
}

bool UpgradePanelElementV3::IsUnlocked() const {
  return UnlockManager::IsNodeUnlocked(upgradeData->ID());
}

std::string UpgradePanelElementV3::PerfectKey() const {
  return upgradeData->Category() == UpgradeCategory::Animal ? "PerfectAnimal" : "PerfectMachine";
}

LevelTrackRow::LogNames UpgradePanelElementV3::GetLogNames() const {
  const std::string name = "upgrade_" + upgradeData->ID();
  return {.type = "upgrade_machine", .name = name, .choice = name};
}

void UpgradePanelElementV3::RaiseLevel() {
  SaveDataManager::Instance().IncrementUpgradeCounts(PlayerPrefsProperties::CurrentMap());
  upgradeData->Upgrade();
  if (upgradeData->IsMaxLevel()) {
    MapUpgradeConfigTable::Instance().RemoveUpgradeAvailable(upgradeData->Category());
  }
  framework::EventCenter::PostEvent<UpdateStoreProgressEvent>();
}

void UpgradePanelElementV3::ApplyLevel() {
  if (FoodProcessor* machine = upgradeData->TargetFoodProcess()) {
    machine->RefreshStackValue(upgradeData->StackValue());
    machine->upgradeSpeedValue = upgradeData->SpeedValue();
  }
  framework::EventCenter::PostEvent(OnUpgradeEvent{.Category = upgradeData->Category()});
}

engine::SceneObject* UpgradePanelElementV3::Target() const {
  const FoodProcessor* machine = upgradeData->TargetFoodProcess();
  return machine ? &machine->Owner() : nullptr;
}

engine::IconRef UpgradePanelElementV3::GetPortrait(const InGameDataManager& pictures) const {
  return pictures.GetFoodProcessorPortrait(upgradeData->FoodProcessorType());
}

}  // namespace game
