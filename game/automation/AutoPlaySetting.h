#pragma once

#include <vector>

namespace game {

enum class PopUpType : int;
enum class RvBoosterType : int;

// What the bot does besides running the store, and how it is started. A change counts at once.
class AutoPlaySetting {
 public:
  // When it leaves for another store.
  enum class MapTravelIntention {
    None = 0,
    UnlockNewStore = 1,
    CompletEveryStore = 2,  // once there is nothing left to buy in this one
    PrestigeEveryStore = 3,
    GoToNewestMap = 4,
  };

  AutoPlaySetting();

  bool BuyUpgrade = true;
  bool PrestigeCurrentStore = false;  // which takes all upgrades first
  bool CliamAtmRvMoney = false;
  // The popups that it answers. Others it only closes when nobody else does.
  std::vector<PopUpType> AutoClosePopupTypes;
  // The boosts that it takes when it comes by, for a ticket each.
  std::vector<RvBoosterType> AutoClaimUpgradeTypes;
  MapTravelIntention mapTravelSetting = MapTravelIntention::None;

  bool BuysUpgrades() const {
    return BuyUpgrade || PrestigeCurrentStore || mapTravelSetting == MapTravelIntention::PrestigeEveryStore ||
           mapTravelSetting == MapTravelIntention::CompletEveryStore;
  }

  static AutoPlaySetting& Instance();

  // Nothing changes when it is so already.
  static void StartAutoPlay();
  static void StopAutoPlay();
};

}  // namespace game
