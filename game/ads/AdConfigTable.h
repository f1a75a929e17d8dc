#pragma once

#include <vector>

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct AdValues {
  using Int = const Setting<Table, int>;
  using Float = const Setting<Table, float>;
  using Text = const Setting<Table, std::string>;

  // ---- interstitials; times in seconds
  static inline Int InterstitialInterval{"interstitialInterval", 30, kCounts};
  static inline Int ResetIntervalPkKey{"ResetIntervalPkKey", 2, kCounts};
  static inline Int InterstitialTimer{"InterstitialTimer", 90, kCounts};
  static inline Int ShowRVAddTimerToInt{"showRVAddTimerToInt", 120, kCounts};
  static inline Int ShowRateMeAddTimerToInt{"showRateMeAddTimerToInt", 120, kCounts};
  static inline Int InterstitialCountDownStartTime{"interstitialCountDownStartTime", 5, Between(0, 60)};
  static inline Int ChangeMapMinimumInterstitialTime{"ChangeMapMinimumInterstitialTime", 10, kCounts};
  static inline Int ItemsPlaced{"ItemsPlaced", 100, kCounts};
  static inline Int CustomerInterval{"customerInterval", 20, kCounts};
  static inline Text IntUnlockPlot{"IntUnlockPlot", "1_6", NodeKey()};

  // ---- income between two of them, by the number of items that the player has
  static inline Int Rank1Point{"rank1_Point", 0, kCounts};
  static inline Int Rank2Point{"rank2_Point", 10, kCounts};
  static inline Int Rank3Point{"rank3_Point", 20, kCounts};
  static inline Int Rank1SellMax{"rank1_SellMax", 30, kCounts};
  static inline Int Rank2SellMax{"rank2_SellMax", 60, kCounts};
  static inline Int Rank3SellMax{"rank3_SellMax", 90, kCounts};

  // ---- the machines that give money for a video
  static inline Text AtmUnlockPlot{"AtmUnlockPlot", "1_6", NodeKey()};
  static inline Int AtmStartMoney{"AtmStartMoney", 50, kCounts};
  static inline Int AtmMoneyIncrementSingleExpansionStore{"AtmMoneyIncrementSingleExpansionStore", 150,
                                                          kCounts};
  static inline Int AtmMoneyIncrementTwoExpansionsStore{"AtmMoneyIncrementTwoExpansionsStore", 100, kCounts};
  static inline Int AtmActiveTime{"AtmActiveTime", 20, AtLeast(-1)};  // -1: until one is used
  static inline Int AtmRvActivatedCoolDownTime{"AtmRvActivatedCoolDownTime", 10};
  static inline Int AtmRvNotActivatedCoolDownTime{"AtmRvNotActivatedCoolDownTime", 20, kCounts};
  static inline Float AtmUseTime{"AtmUseTime", 3, Between(0, 60)};

  // ---- other rewarded videos
  static inline Text RvUnlockPlot{"rvUnlockPlot", "1_4", NodeKey()};
  static inline Float RvUnlockCountDownSecond{"RvUnlockCountDownSecond", 3, Between(0, 60)};

  // ---- coming back to the game
  static inline Int CleanReloadMultitaskOutXMinute{"CleanReload_MultitaskOut_XMinute", 20, kCounts};
  static inline Int CleanReloadPlayGameYMinute{"CleanReload_PlayGame_YMinute", 30, kCounts};
  static inline Int AppOpenAdCooldownSec{"AppOpenAdCooldownSec", 300, kCounts};
  static inline Int AppOpenAdMaxWaitSec{"AppOpenAdMaxWaitSec", 3, Between(0, 60)};

  // ---- loading
  static inline Int AdLoadPriorityMode{"AdLoadPriorityMode", 0, kCounts};
  static inline Int AdLoadPriorityDelaySec{"AdLoadPriorityDelaySec", 5, Between(0, 600)};
  static inline Float DynamicInitTimeoutSec{"DynamicInitTimeoutSec", 5, Between(0, 600)};
  static inline Int AdmobPreloadBufferSize{"AdmobPreloadBufferSize", 3, Between(0, 100)};
  static inline Int AdmobBannerPreloadBufferSize{"AdmobBannerPreloadBufferSize", 5, Between(0, 100)};
  static inline Int AdmobLowEndMemorySize{"AdmobLowEndMemorySize", 2500, kCounts};  // MB
  static inline Int AdmobLowEndPeloadBufferSize{"AdmobLowEndPeloadBufferSize", 2, Between(0, 100)};
  static inline Int AdmobLowEndPeloadBannerBufferSize{"AdmobLowEndPeloadBannerBufferSize", 3,
                                                      Between(0, 100)};

  static inline Text DefaultNoAdsPriceText{"DefaultNoAdsPriceText", "$2.99"};

 protected:
  static inline Text FallbackMediationGeoText{"FallbackMediationGeoList", "ru,cu,ir,kp",
                                              Keeps::UntilForgotten};
};

// How often and when the game shows advertisements. Posts OnAdsConfigUpdate whenever it was read.
class AdConfigTable : public ValueTable<AdConfigTable>, public AdValues<AdConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::AD_CONFIGS;

  void Parse() override;

  // How many advertisements are held ready.
  static int PreloadBufferSize();
  static int PreloadBannerBufferSize();
  // The countries that the usual networks don't serve. Updates don't change them.
  static std::vector<std::string> FallbackMediationGeoList();
};

}  // namespace game
