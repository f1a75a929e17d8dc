/*
 * Decides whether the bot leaves for another store, and takes him there through the town.
 * GetMaptravelDestination turns the travel setting into one map, or into None for staying, from
 * the money, the open stores and the progress of the present one. DriveToStore waits until the
 * town is ready, and then opens the page of the store by car or by its button on the town map.
 * Both ways pass through BeginAnew, which acts only for PrestigeEveryStore, and end with a press
 * on the button that leads in.
 */
#include "game/automation/AutoPlayTravel.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Time.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/StoreConfigTable.h"
#include "game/progression/UnlockManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/StateProperties.h"
#include "game/stage/LoadingScreen.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/town/CarController.h"
#include "game/town/CarNode.h"
#include "game/town/OverworldEntranceLoader.h"
#include "game/town/PrestigeOffer.h"
#include "game/town/PrestigePopup.h"
#include "game/town/StorePopUp.h"
#include "game/town/TownMapManager.h"
#include "game/town/TownMapStoreUIController.h"
#include "game/town/TownMapStoreUi.h"

namespace game {
namespace {

using Intention = AutoPlaySetting::MapTravelIntention;
namespace Saved = PlayerPrefsProperties;

constexpr double kSettle = 0.5;
constexpr double kLongestDrive = 60;

bool IsOpen(MapName map) {
  return SaveDataManager::Instance().IsStoreUnlock(map);
}

MapName NextIfOpen() {
  const MapName next = UnlockManager::GetNextMap();
  return IsOpen(next) ? next : MapName::None;
}

// The page must also show the right store and have its button ready, because DriveToStore presses
// that button next.
bool IsAt(MapName store) {
  const StorePopUp* page = StorePopUp::Instance();
  return page && page->Owner().IsActive() && page->CurrMap() == store && page->WrapBtnInteractable();
}

// On the page that he has before him. A store that hasn't grown to the full stays as it is.
engine::FrameTask BeginAnew(engine::Ref<PrestigeOffer> offer) {
  const bool isWanted = AutoPlaySetting::Instance().mapTravelSetting == Intention::PrestigeEveryStore;
  if (!isWanted || !offer->Owner().IsActive()) co_return;
  offer->Find<engine::Button>()->Click();
  co_await engine::RealSeconds(2 * kSettle);
  // Null when something else is in front, and then nothing more is pressed. After each further
  // wait the popup is tested again, as it may have closed meanwhile.
  const auto popup = engine::Ref<PrestigePopup>::Cast(BasePopup::LastOpened());
  if (popup && popup->LevelUpButtonInteractable()) {
    popup->levelUpBtn->Click();
    co_await engine::RealSeconds(2 * kSettle);
    if (popup) popup->OnClickCollectButton();
    // The popup is closed only after the reward is no longer waiting.
    co_await engine::Until([&popup] { return !popup || !popup->IsRewardWaiting(); });
    co_await engine::RealSeconds(2 * kSettle);
  }
  if (popup) popup->OnClickCloseButton();
  co_await engine::RealSeconds(2 * kSettle);
}

}  // namespace

// ---- where to

MapName AutoPlayTravel::GetMaptravelDestination() {
  const Intention intention = AutoPlaySetting::Instance().mapTravelSetting;
  if (intention == Intention::None || !CheckIsOverworldEntranceUnlocked()) return MapName::None;
  // None also stands for a store that can't be paid yet, so the cases below needn't look at the
  // money again.
  const MapName unlockable = CheckIfNewStoreUnlockable() ? UnlockManager::GetUnlockableMap() : MapName::None;
  switch (intention) {
    case Intention::UnlockNewStore:
      // Where stores are bought on a pad of the one before, nobody gets into a closed one.
      return EnableFeatureTable::EnableStoreUnlockPlot() ? NextIfOpen() : unlockable;
    case Intention::CompletEveryStore:
      if (CalculateCurrentMapProgress() < 100) return MapName::None;
      return unlockable != MapName::None ? unlockable : NextIfOpen();
    case Intention::PrestigeEveryStore:
      // The destination is the store that he is in: he goes out to the town only because its page
      // has the offer to begin anew.
      return CalculateCurrentMapProgress() == 100 ? Saved::CurrentMap() : MapName::None;
    case Intention::GoToNewestMap: {
      if (unlockable != MapName::None) return unlockable;
      const std::vector<MapName>& open = Saved::UnlockedMaps();
      // The last in the list counts as the newest. He stays if he is there already.
      return open.empty() || open.back() == Saved::CurrentMap() ? MapName::None : open.back();
    }
    default: return MapName::None;
  }
}

bool AutoPlayTravel::CheckIsOverworldEntranceUnlocked() {
  const OverworldEntranceLoader* entrance = OverworldEntranceLoader::Instance();
  return entrance && entrance->Owner().FindBelow<CarNode>();
}

bool AutoPlayTravel::CheckIfNewStoreUnlockable() {
  // A map without store data can't be unlocked. Money equal to the price is enough.
  const auto store = StoreConfigTable::Instance().TryGetStoreData(UnlockManager::GetUnlockableMap());
  return store && SaveDataManager::Instance().CurrentMoney() >= store->UnlockPrice;
}

int AutoPlayTravel::CalculateCurrentMapProgress() {
  const MapName map = Saved::CurrentMap();
  const auto store = StoreConfigTable::Instance().TryGetStoreData(map);
  // Without a positive maximum there is nothing to divide by, and 0 keeps him from leaving as if
  // the store were complete.
  if (!store || store->MaxIncome <= 0) return 0;
  const auto most = static_cast<float>(store->MaxIncome);
  const float income =
      store->IncomePerUnlock * static_cast<float>(SaveDataManager::Instance().GetStoreUpgradeCount(map));
  // With a maximum of 400, an income of 225 gives 56, and 399 already gives 100, as 99.75 is
  // rounded. The clamp keeps a surplus at 100, which the test for exactly 100 above relies on.
  return static_cast<int>(std::nearbyint(std::clamp(income, 0.0f, most) / most * 100));
}

// ---- through the town

engine::FrameTask AutoPlayTravel::DriveToStore(MapName destination) {
  co_await engine::RealSeconds(kSettle);
  // Either of the two may turn up, depending on the town, so both are waited for, and the loading
  // screen has to be gone before anything is pressed.
  co_await engine::Until(
      [] { return (CarController::Instance() || TownMapManager::Instance()) && !LoadingScreen::IsShown(); });
  co_await engine::RealSeconds(kSettle);
  // None stands for the store that he came from, so he simply goes back in.
  if (destination == MapName::None) destination = Saved::CurrentMap();
  if (TownMapManager* map = TownMapManager::Instance()) {
    map->Find(destination)->OnClickStoreButton();
    co_await engine::RealSeconds(2 * kSettle);
    co_await BeginAnew(map->townMapStoreUi->prestige);
    map->townMapStoreUi->OnClickEnterButton();
    co_return;
  }
  // If he is at the store already, no drive is started. A drive that hasn't arrived after 60
  // seconds is started again, as often as it takes.
  while (!IsAt(destination)) {
    CarController::Instance()->StartAiAutoDriving(destination);
    const double latest = engine::Time::Now() + kLongestDrive;
    co_await engine::Until(
        [destination, latest] { return IsAt(destination) || engine::Time::Now() > latest; });
  }
  co_await engine::RealSeconds(kSettle);
  // The loop has ended, so the page of this store is open. Beginning anew comes first, since the
  // next press takes him into the store.
  co_await BeginAnew(StorePopUp::Instance()->prestige);
  StorePopUp::Instance()->wrapButton->Click();
}

}  // namespace game
