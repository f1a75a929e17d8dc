#include "game/automation/AutoPlayUpgrades.h"

#include "engine/scene/Time.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/boosts/AtmMachine.h"
#include "game/growth/AnimalMachineConfigTable.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockPlot.h"
#include "game/progression/upgrades/LevelTrackRow.h"
#include "game/progression/upgrades/NodeUpgradeRow.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/stage/SceneLoader.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ProducerManager.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

constexpr int kNotSold = std::numeric_limits<int>::max();
constexpr double kLongestLook = 10;  // for a row that the panel may never show
constexpr float kTimeToOpen = 1;
constexpr float kBetweenLooks = 1;
constexpr float kFirstLook = 0.7f;  // at what there is, as people look who watch the bot
constexpr float kBetweenPurchases = 0.5f;
constexpr float kBeforeClosing = 1;
constexpr int kEnergyForPads = 8;
// How he spends, by the time since he came to a store.
constexpr double kFirstRush = 300;
constexpr double kBeginning = 600;
constexpr double kPatience = 9;  // without anything new, in the first rush
constexpr double kPatienceLater = 25;
constexpr double kBoredom = 45;
constexpr double kLongWait = 70;  // for the next pad
constexpr int64_t kShare = 3;     // one coin of so many

int PriceAt(const std::vector<int>& prices, int level) {
  return level < static_cast<int>(prices.size()) ? prices[level] : kNotSold;
}

// Of whatever has one counter of levels.
template <class Data>
int NextLevelPrice(const Data& data) {
  return PriceAt(data.UpgradePrice(), data.CurrentLevel());
}

// Of the pads that lie there, the one that can be had first.
int NextThingPrice() {
  int least = kNotSold;
  for (const UnlockPlot* pad : UnlockPlot::UnlockPlots()) {
    if (pad->UnlockPrice > 0) least = std::min(least, pad->UnlockPrice);
  }
  return least;
}

}  // namespace

void AutoPlayUpgrades::OnEnterStore() {
  earned_ = 0;
  arrival_ = lastNews_ = lastThing_ = engine::Time::Now();
}

void AutoPlayUpgrades::OnGotThing() {
  lastNews_ = lastThing_ = engine::Time::Now();
}

// Nobody saves for upgrades: what he didn't spend on them is soon meant for the next thing, so that no more
// than its price counts as earned.
void AutoPlayUpgrades::OnEarned(int money) {
  earned_ += money;
  if (!IsNewHere()) earned_ = std::min<int64_t>(earned_, NextThingPrice());
}

// ---- what is sold

void AutoPlayUpgrades::SetCheapestUpgrade() {
  cheapestUpgrade = {};
  ConsiderNode(PlayerUpgradeConfig::Instance().PlayerUpgradeConfigData());
  const bool hasOffice = HRSystemManager::Instance().IsCurrStoreEnableHRSystem();
  const bool hasTracks = AnimalMachineConfigTable::IsUsedIn(Saved::CurrentMap());
  if (hasOffice) ConsiderOffice();
  if (hasTracks) ConsiderLevelTracks();
  for (const auto& row : MapUpgradeConfigTable::Instance().DataList()) {
    if (row->Category == UpgradeCategory::Worker ? !hasOffice : !hasTracks) ConsiderNode(row);
  }
}

// The first of those that cost the same. A price below 0 is a video.
void AutoPlayUpgrades::Consider(Upgrade upgrade) {
  if (upgrade.price < 0 && NoTicketsAndNoInternetOrRv()) return;
  if (upgrade.Weight() < cheapestUpgrade.Weight()) cheapestUpgrade = std::move(upgrade);
}

void AutoPlayUpgrades::ConsiderNode(const std::shared_ptr<MapUpgradeConfigData>& row) {
  const bool isPlayer = row->Category == UpgradeCategory::Player;
  if (!isPlayer && !UnlockManager::IsNodeUnlocked(row->nodeKey)) return;
  const int stackLevel = isPlayer ? Saved::PlayerStackUpgradeLevel() : Saved::GetStackLevel(row->nodeKey);
  const int speedLevel = isPlayer ? Saved::PlayerSpeedUpgradeLevel() : Saved::GetSpeedLevel(row->nodeKey);
  const int stackPrice = PriceAt(row->stackRequires, stackLevel);
  const int speedPrice = PriceAt(row->speedRequires, speedLevel);
  Consider({.price = std::min(stackPrice, speedPrice),
            .category = row->Category,
            .row = row,
            .isSpeed = speedPrice < stackPrice});
}

void AutoPlayUpgrades::ConsiderOffice() {
  for (const auto& worker : HRSystemManager::Instance().WorkerData()) {
    if (!worker->IsUnlocked() && !worker->canUnlock()) continue;
    Consider({.price = worker->IsUnlocked() ? NextLevelPrice(*worker) : worker->UnlockPrice(),
              .category = UpgradeCategory::Worker,
              .track = worker->ID(),
              .isHiring = !worker->IsUnlocked()});
  }
}

void AutoPlayUpgrades::ConsiderLevelTracks() {
  const auto& table = AnimalMachineConfigTable::Instance();
  const MapName map = Saved::CurrentMap();
  for (const auto& list : {table.GetAnimalDataList(map), table.GetMachineDataList(map)}) {
    for (const auto& data : list.value_or(std::vector<AnimalMachineConfigTable::Row>())) {
      if (!UnlockManager::IsNodeUnlocked(data->ID())) continue;
      Consider({.price = NextLevelPrice(*data), .category = data->Category(), .track = data->ID()});
    }
  }
}

// Each upgrade makes the first things come sooner.
bool AutoPlayUpgrades::IsNewHere() const {
  return engine::Time::Now() < arrival_ + kFirstRush;
}

bool AutoPlayUpgrades::IsBeginning() const {
  return engine::Time::Now() < arrival_ + kBeginning;
}

// At first he runs from pad to pad, and takes whatever he can pay when nothing came for a while; that was his
// share for the next minutes, too.
int64_t AutoPlayUpgrades::Budget() const {
  const double patience = IsNewHere() ? kPatience : kPatienceLater;
  if (IsBeginning() && engine::Time::Now() > lastNews_ + patience) return Wallet::OfStore().Amount();
  return IsNewHere() ? 0 : earned_ / kShare;
}

// What comes next is what he plays for: whoever can have it goes there. A new colleague is as good.
bool AutoPlayUpgrades::IsCheapestWanted() const {
  const int next = NextThingPrice();
  if (next == kNotSold || (cheapestUpgrade.isHiring && cheapestUpgrade.price <= next)) return true;
  const int missing = next - Wallet::OfStore().Amount();
  // In the store of a live event they wait for energy instead.
  if (missing <= 0 && !SceneLoader::IsLiveEventLevel()) return false;
  return cheapestUpgrade.Weight() <= Budget() && IsWorthWaiting(std::abs(missing));
}

// An upgrade is a treat on the way to the next pad: it must cost no more than what is missing anyway, so that
// nobody who is nearly there turns back. Later, when pads take their time, it is half of that, and whoever
// has waited for long keeps his money together.
bool AutoPlayUpgrades::IsWorthWaiting(int missing) const {
  const double now = engine::Time::Now();
  const bool hasWaitedLong = now > lastThing_ + kLongWait;
  if (!IsBeginning() && !SceneLoader::IsLiveEventLevel()) {
    return !hasWaitedLong && cheapestUpgrade.price <= missing / 2;
  }
  const bool isBored = IsNewHere() || now > lastNews_ + kBoredom;
  return isBored || cheapestUpgrade.price <= (hasWaitedLong ? missing / 2 : missing);
}

bool AutoPlayUpgrades::IsCheapestWorthwhile() const {
  if (cheapestUpgrade.price <= 0) return true;
  if (cheapestUpgrade.price == kNotSold) return false;  // not even to whoever has as much as there can be
  if (!AutoPlaySetting::Instance().BuysUpgrades()) return false;
  // As long as a store has nothing to sell, all that the player has is for its first pads.
  if (ProducerManager::Instance().AvailableResourceTypes().empty()) return false;
  // In the store of a live event they cost energy, which its pads ask for, too.
  const bool isForEnergy =
      SceneLoader::IsLiveEventLevel() && cheapestUpgrade.category != UpgradeCategory::Player;
  return IsCheapestWanted() &&
         (isForEnergy ? Wallet::Of(CurrencyType::Energy).Has(cheapestUpgrade.price + kEnergyForPads)
                      : Wallet::Of(CurrencyType::Money).Has(cheapestUpgrade.price));
}

// ---- in the panel

engine::FrameTask AutoPlayUpgrades::LookingForUpgrades() {
  while (true) {
    co_await engine::Seconds(kBetweenLooks);
    if (MainPlayerController::Instance()) co_await AutoUnlockUpgrade();
  }
}

engine::FrameTask AutoPlayUpgrades::AutoUnlockUpgrade() {
  if (!AutoPlaySetting::Instance().BuysUpgrades()) co_return;
  if (Saved::CurrentTutorialGuide() != TutorialGuideStep::Finished) co_return;
  SetCheapestUpgrade();
  if (!IsCheapestWorthwhile() || BasePopup::LastThatHoldsPlayer()) co_return;
  if (UIManager* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Upgrade);
  co_await engine::Seconds(kTimeToOpen);
  co_await engine::Until([] { return !BasePopup::LastThatHoldsPlayer(); });
}

engine::FrameTask AutoPlayUpgrades::BuyUpgrades() {
  co_await engine::Seconds(kFirstLook);
  SetCheapestUpgrade();
  while (UpgradePanel::Instance() && IsCheapestWorthwhile()) {
    co_await engine::Seconds(kBetweenPurchases);
    const double latest = engine::Time::Now() + kLongestLook;
    while (UpgradePanel::Instance() && !PressCheapest()) {
      if (engine::Time::Now() > latest) co_return UpgradePanel::Instance()->OnClickCloseButton();
      co_await engine::Seconds(kBetweenPurchases);
    }
    earned_ -= kShare * std::max(cheapestUpgrade.Weight(), 0);
    lastNews_ = engine::Time::Now();
    SetCheapestUpgrade();
  }
  co_await engine::Seconds(kBeforeClosing);
  if (UpgradePanel* panel = UpgradePanel::Instance()) panel->OnClickCloseButton();
}

bool AutoPlayUpgrades::PressCheapest() const {
  UpgradePanel& panel = *UpgradePanel::Instance();
  switch (cheapestUpgrade.category) {
    case UpgradeCategory::Animal: panel.OnClickAnimalsButton(); break;
    case UpgradeCategory::Machine: panel.OnClickMachinesButton(); break;
    default: panel.OnClickWorkersButton();
  }
  if (!cheapestUpgrade.row) {
    LevelTrackRow* row = panel.GetTargetUpgradeElement(cheapestUpgrade.track);
    if (row) row->PressUpgrade();
    return row;
  }
  NodeUpgradeRow* row = panel.GetTargetUpgradeElement(cheapestUpgrade.row);
  if (row) row->PressUpgrade(cheapestUpgrade.isSpeed ? UpgradeTrack::Speed : UpgradeTrack::Stack);
  return row;
}

}  // namespace game
