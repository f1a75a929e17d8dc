#pragma once

#include "game/tables/ValueTable.h"

namespace game {

// On, off, or on in some countries only.
template <class Table>
class Switch final : public SettingBase<Table> {
 public:
  Switch(std::string_view key, bool defaultValue, Keeps keeps = Keeps::UntilUpdate)
      : SettingBase<Table>(key, keeps), defaultValue_(defaultValue) {}

  bool operator()() const {
    if (!this->IsRead()) Read();
    return value_;
  }

  void Read() const override {
    const FlightConfigTable& reader = Table::Instance().Reader();
    value_ = reader.GetValueAfterGEOFiltered(this->key, defaultValue_);
    // The country may become known at any time.
    if (this->keeps == Keeps::UntilUpdate && reader.DependsOnCountry(this->key)) {
      this->SetUnread();
    } else {
      this->SetRead();
    }
  }

 private:
  const bool defaultValue_;
  mutable bool value_ = false;
};

template <class Table>
struct FeatureSwitches {
  using Feature = const Switch<Table>;

  // ---- the program
  static inline Feature EnableReloadSceneAfterFlightDownload{"EnableReloadSceneAfterFlightDownload", true};
  static inline Feature EnableCleanReload{"EnableCleanReload", false};
  static inline Feature EnableLowMemoryAutoGC{"EnableLowMemoryAutoGC", true};
  static inline Feature EnableScreenSleep{"EnableScreenSleep", false};
  static inline Feature EnableDeviceSegmentation{"EnableDeviceSegmentation", true};
  static inline Feature bEnableStabilityMode{"EnableStabilityMode", false};
  static inline Feature EnableLoginToBrimvel{"EnableLoginToBrimvel", false};
  static inline Feature EnableBvCloudSave{"EnableBvCloudSave", false};
  static inline Feature EnableAllPushNotification{"EnableAllPushNotification", false};
  static inline Feature EnablePushNotificationWithoutInternet{"EnablePushNotificationWithoutInternet", true};
  static inline Feature EnableParlivo{"EnableParlivo", true};
  static inline Feature EnableCmpHelper{"EnableCmpHelper", false, Keeps::UntilForgotten};
  static inline Feature GoogleFeatureMode{"GoogleFeatureMode", false};

  // ---- analytics
  static inline Feature EnableZephraCloud{"EnableZephraCloud", true};
  static inline Feature InteractWithMenuToggle{"InteractWithMenuToggle", true};
  static inline Feature InteractWithPopupToggle{"InteractWithPopupToggle", true};
  static inline Feature EnableLoggingShowStateToggle{"EnableLoggingShowStateToggle", true};
  static inline Feature EnableTenjinAdImpressionLogging{"EnableTenjinAdImpressionLogging", true};
  static inline Feature EnableTenjinOptInOutUsingCMP{"EnableTenjinOptInOutUsingCMP", false};
  static inline Feature EnableTenjinConsentDMA{"EnableTenjinConsentDMA", false};
  static inline Feature IapLogToTenjin{"IapLogToTenjin", false};
  static inline Feature EnableIAPSuccessLog{"EnableIAPSuccessLog", true};
  static inline Feature EnableIAPIncomeLog{"EnableIAPIncomeLog", true};
  static inline Feature EnableIAPExpenseLog{"EnableIAPExpenseLog", true};
  static inline Feature EnableOldIapLoggingSchema{"EnableOldIapLoggingSchema", false, Keeps::ForRun};

  // ---- the store and its people
  static inline Feature EnableNewOnboardingToggle{"EnableNewOnboarding", false, Keeps::UntilForgotten};
  static inline Feature EnableTrashCanTutorial{"EnableTrashCanTutorial", false};
  static inline Feature EnableStoreEnterTutorial{"EnableStoreEnterTutorial", false};
  static inline Feature EnablePlotIndicatorToggle{"EnablePlotIndicator", false};
  static inline Feature EnableMap1NewFloorPlan{"EnableMap1NewFloorPlan", false};
  static inline Feature EnableExpansionIncludeSugarBooth{"EnableExpansionIncludeSugarBooth", false};
  static inline Feature EnableUnlockNewPlotWithEnoughMoney{"EnableUnlockNewPlotWithEnoughMoney", false};
  static inline Feature EnablePurchasedCropsGrowImmediately{"EnablePurchasedCropsGrowImmediately", false};
  static inline Feature EnableNewMovement{"EnableNewMovement", false};
  static inline Feature EnableNewCustomerLogic{"EnableNewCustomerLogic", false};
  static inline Feature EnableShowAllCustomerNeedsUI{"EnableShowAllCustomerNeedsUI", false};
  static inline Feature EnableCheckoutBox{"EnableCheckoutBox", true};
  static inline Feature EnableCustomerBasket{"EnableCustomerBasket", true};
  static inline Feature EnableTruckUpdate{"EnableTruckUpdate", false};
  static inline Feature EnableGetDeliverMoneyDirectly{"EnableGetDeliverMoneyDirectly", false};
  static inline Feature EnableItemPerks{"EnableItemPerks", false};
  static inline Feature EnableCameraPan{"EnableCameraPan", false};
  static inline Feature EnableUpgradeCameraEvent{"EnableUpgradeCameraEvent", false};

  // ---- the town
  static inline Feature EnableStoreUnlockPlot{"EnableStoreUnlockPlot", false};
  static inline Feature EnableSimplifiedTownMap{"EnableSimplifiedTownMap", false};
  static inline Feature EnableTownMapAfterUnlockStore2{"EnableTownMapAfterUnlockStore2", false};
  static inline Feature EnableRemodelSystem{"EnableRemodelSystem", false};
  static inline Feature EnablePrestigeSystem{"EnablePrestigeSystem", false};
  static inline Feature EnableCrossPromoSign{"EnableCrossPromoSign", false};

  // ---- rewards and things to come back for
  static inline Feature EnableOfflineReward{"EnableOfflineReward", false};
  static inline Feature EnableComebackReward{"EnableComebackReward", false};
  static inline Feature EnableDailyQuest{"EnableDailyQuest", false};
  static inline Feature EnableBattlePass{"EnableBattlePass", false};
  static inline Feature EnableRollingOffer{"EnableRollingOffer", false};
  static inline Feature EnableGachaSystem{"EnableGachaSystem", false};
  static inline Feature EnableRotatingStoreSystem{"EnableRotatingStoreSystem", false};
  static inline Feature EnableLeaderboard{"EnableLeaderboard", false};
  static inline Feature EnableSocialSharing{"EnableSocialSharing", false};
  static inline Feature EnableRedDotNotificationSystem{"EnableRedDotNotificationSystem", false,
                                                       Keeps::ForRun};
  static inline Feature EnableCollectCurrencyAnim{"EnableCollectCurrencyAnim", false, Keeps::UntilForgotten};

  // ---- the shop
  static inline Feature EnableIapStoreFeature{"EnableIapStoreFeature", false};
  static inline Feature EnableIapPurchaseAnim{"EnableIapPurchaseAnim", false, Keeps::UntilForgotten};
  static inline Feature EnableGemPurchaseCat{"EnableGemPurchaseCat", false};
  static inline Feature EnableWelcomePack{"EnableWelcomePack", false};
  static inline Feature EnableStarterPackIntro{"EnableStarterPackIntro", false};
  static inline Feature EnableShowStarterPackPopUp{"EnableShowStarterPackPopUp", false};
  static inline Feature EnableStarterPackPopupShowAlways{"EnableStarterPackPopupShowAlways", false};
  static inline Feature EnableOtherStarterPackVersions{"EnableOtherStarterPackVersions", false};
  static inline Feature EnableOtherResourcePackVersions{"EnableOtherResourcePackVersions", false};

  // ---- rewarded videos
  static inline Feature EnableRvInSLED{"EnableRvInSLED", false};
  static inline Feature EnableRvOrSkipitOpportunities{"EnableRvOrSkipitOpportunities", false};
  static inline Feature EnableRvOverstockBoost{"EnableRvOverstockBoost", false};
  static inline Feature EnableSpawnBoostInStore{"EnableSpawnBoostInStore", false};
  static inline Feature EnableNewRvCashRule{"EnableNewRvCashRule", false};
  static inline Feature EnableNewAtmRule{"EnableNewAtmRule", false};
  static inline Feature EnableATMReadyButton{"EnableATMReadyButton", false};

  // ---- other advertisements
  static inline Feature EnableSimplifiedAdSystem{"EnableSimplifiedAdSystem", false};
  static inline Feature UseReducedIntAdFreq{"UseReducedIntAdFreq", false};
  static inline Feature EnableSandTimer{"EnableSandTimer", false};
  static inline Feature EnableCommercialBreakWithReward{"EnableCommercialBreakWithReward", false};
  static inline Feature EnableAppOpenAds{"EnableAppOpenAds", false, Keeps::UntilForgotten};
  static inline Feature EnableLoadingScreenShowBannerAd{"EnableLoadingScreenShowBannerAd", true};
  static inline Feature BannersEnabledInSLED{"BannersEnabledInSLED", false};
  static inline Feature EnableBannerPreload{"EnableBannerPreload", false};
  static inline Feature EnablePreloadApi{"EnableAdmobPreloadApi", false};
  static inline Feature EnableFallbackMediation{"EnableFallbackMediation", false};
  static inline Feature bEnableAdTypePriorityLoading{"EnableAdTypePriorityLoading", false};
  static inline Feature enableMultiAd{"EnableMultiAd", false};
  static inline Feature EnableRoughMode{"EnableMultiAdUnitRough", true, Keeps::ForRun};
  static inline Feature EnableStaggeredLoad{"EnableMultiAdUnitStaggered", false, Keeps::ForRun};
};

// Which features are on.
class EnableFeatureTable : public ValueTable<EnableFeatureTable>, public FeatureSwitches<EnableFeatureTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::ENABLE_FEATURE;

  void Parse() override;

  // During the start nothing rests on a value yet: when an update changes one, the scenes start anew.
  static bool MayStillChange();
  static void SetInUse();

  // Weak devices do without.
  static bool EnableNonLEDCollectAnim();
  static bool EnableNonLEDIapAnim();

 private:
  bool isInit_ = false;
};

}  // namespace game
