#pragma once

#include <vector>

#include "game/terms/PopUpType.h"
#include "game/terms/RvBoosterType.h"

namespace game {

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

  bool BuyUpgrade = true;
  bool PrestigeCurrentStore = false;  // which takes all upgrades first
  bool CliamAtmRvMoney = false;
  // The popups that it answers. Others it only closes when nobody else does.
  std::vector<PopUpType> AutoClosePopupTypes{PopUpType::RollingOffer,     PopUpType::DailySpin,
                                             PopUpType::Reward,           PopUpType::StoreProgressReward,
                                             PopUpType::RateMe,           PopUpType::Store,
                                             PopUpType::ChangePlayerName, PopUpType::ChangeTownName,
                                             PopUpType::StarterPack,      PopUpType::Leaderboard};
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
