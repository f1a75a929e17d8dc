#include "game/progression/AffordableUpgrades.h"

#include <algorithm>

#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/HRWorkerConfig.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/upgrades/NodeUpgradeRow.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/store/office/HRSystemManager.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

bool IsIn(const std::vector<int>& prices, int level, int money) {
  const auto next = static_cast<size_t>(level);
  return next < prices.size() && prices[next] >= 0 && prices[next] <= money;
}

// Some come only to a store that was built anew.
bool IsInOffice(const HRWorkerData& worker) {
  return RemodelSystemManager::Instance().GetCurrentStoreLevel() >= worker.UnlockPrestigeCondition();
}

bool CanHire(const HRWorkerData& worker, int money) {
  return IsInOffice(worker) && !worker.IsUnlocked() && worker.canUnlock() && worker.UnlockPrice() >= 0 &&
         worker.UnlockPrice() <= money;
}

int CountWorkers(int money) {
  const HRSystemManager& office = HRSystemManager::Instance();
  if (!office.IsCurrStoreEnableHRSystem()) return 0;
  return static_cast<int>(std::ranges::count_if(office.WorkerData(), [=](const auto& worker) {
    if (!worker->IsUnlocked()) return CanHire(*worker, money);
    return IsInOffice(*worker) && IsIn(worker->UpgradePrice(), worker->CurrentLevel(), money);
  }));
}

int CountTracks(UpgradeCategory category, int money) {
  const auto& table = AnimalMachineConfigTable::Instance();
  const MapName map = Saved::CurrentMap();
  const auto list =
      category == UpgradeCategory::Animal ? table.GetAnimalDataList(map) : table.GetMachineDataList(map);
  if (!list) return 0;
  return static_cast<int>(std::ranges::count_if(*list, [money](const auto& machine) {
    return UnlockManager::IsNodeUnlocked(machine->ID()) &&
           IsIn(machine->UpgradePrice(), machine->CurrentLevel(), money);
  }));
}

// Those that get better one by one, each on two tracks.
int CountNodes(UpgradeCategory category) {
  return static_cast<int>(
      std::ranges::count_if(MapUpgradeConfigTable::Instance().DataList(), [category](const auto& row) {
        if (row->Category != category || !UnlockManager::IsNodeUnlocked(row->nodeKey)) return false;
        const int money = Wallet::Of(NodeUpgradeRow::CurrencyFor(*row)).Amount();
        return IsIn(row->stackRequires, Saved::GetStackLevel(row->nodeKey), money) ||
               IsIn(row->speedRequires, Saved::GetSpeedLevel(row->nodeKey), money);
      }));
}

}  // namespace

bool AffordableUpgrades::IsFirstHire() {
  const auto isHired = [](const auto& worker) { return worker->IsUnlocked(); };
  return std::ranges::none_of(HRSystemManager::Instance().WorkerData(), isHired) && NextHire();
}

std::optional<std::string> AffordableUpgrades::NextHire() {
  const HRSystemManager& office = HRSystemManager::Instance();
  if (!office.IsCurrStoreEnableHRSystem()) return {};
  const int money = Wallet::Of(CurrencyType::Money).Amount();
  for (const auto& worker : office.WorkerData()) {
    if (CanHire(*worker, money)) return worker->ID();
  }
  return {};
}

int AffordableUpgrades::Count() {
  return Count(UpgradeCategory::Worker) + Count(UpgradeCategory::Animal) + Count(UpgradeCategory::Machine);
}

int AffordableUpgrades::Count(UpgradeCategory page) {
  const int money = Wallet::Of(CurrencyType::Money).Amount();
  if (page != UpgradeCategory::Worker) {
    return AnimalMachineConfigTable::IsUsedIn(Saved::CurrentMap()) ? CountTracks(page, money)
                                                                   : CountNodes(page);
  }
  const auto& player = PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData();
  const int own = IsIn(player->stackRequires, Saved::PlayerStackUpgradeLevel(), money) ? 1 : 0;
  return own +
         (HRSystemManager::Instance().IsCurrStoreEnableHRSystem() ? CountWorkers(money) : CountNodes(page));
}

}  // namespace game
