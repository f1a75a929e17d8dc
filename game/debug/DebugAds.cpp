// Advertisements, and what videos are watched for.

#include "engine/base/Text.h"
#include "engine/scene/World.h"
#include "framework/AlertViewHelper.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdsManager.h"
#include "game/boosts/RvBoostObject.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/boosts/UpgradeCharacter.h"
#include "game/debug/DebugCommand.h"
#include "game/growth/RunningBoosts.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CleanReloadManager.h"

namespace game {
namespace {

AdsManager& Ads() {
  return AdsManager::Instance();
}

// Asks one condition after the other and raises a std::runtime_error for the first that fails, so
// that whoever gave the command reads why no advertisement appears.
void ShowInterstitial() {
  if (PlayerPrefsProperties::HasNoAds())
    throw std::runtime_error("this player has bought a game without ads");
  if (!Ads().IsAdConditionMet()) {
    // Above 0 it is only a matter of waiting, and the message says how long; otherwise the time
    // isn't what holds the break back.
    const int seconds = Ads().NextAdRemainTime();
    throw std::runtime_error(
        seconds > 0
            ? engine::Format("the next break is due in {0} s", seconds)
            : "no break comes now: not on a weak device, on the square, or before the store has grown");
  }
  if (!Ads().IsIntAvailable()) throw std::runtime_error("the networks have none to show");
  Ads().ShowInterstitialAd("debug", InterstitialType::Normal, {});
}
void ShowVideo() {
  Ads().ShowRewardedVideoAd("debug", "debug", "debug", {});
}
void ShowCommercialBreak() {
  Ads().Debug_SetCommercialBreakReady();
  AdTimer::ShowInterstitialAdTimer("DEBUG", InterstitialType::Normal);
}

void ShowNetworkState() {
  const AdsManager& ads = Ads();
  framework::AlertViewHelper::Instance().ShowAlertView(
      "Advertisements",
      engine::Format("INT: {0}, {1}\n{2}\n\nRV: {3}\n{4}", ads.GetAdReadyState(), ads.GetAdFillState(),
                     ads.GetAdLoadErrorString(), ads.GetRvReadyState(), ads.GetRvLoadFailString()),
      "OK");
}

// The command says "no breaks" while the field says "breaks enabled", hence the negation. Raises
// where there is no AdTimer.
void HideBreaks(bool isHidden) {
  Needed(AdTimer::Instance()).enableAdTimerShowInterstitialAd = !isHidden;
}
// Only reports, so it answers "off" where there is no AdTimer, whereas HideBreaks raises.
std::string AreBreaksHidden() {
  return AdTimer::Instance() && !AdTimer::Instance()->enableAdTimerShowInterstitialAd ? "on" : "off";
}
// Does nothing in either direction while the device counts as weak.
void HideBanner(bool isHidden) {
  if (!Ads().IsLED()) isHidden ? Ads().HideBanner() : Ads().TryShowBanner();
}
void SkipVideos(bool isSkipped) {
  Ads().DebugSkipRvAd(isSkipped);
}

void BeWeak(bool isWeak) {
  // The command names a state but DebugToggleLed flips it. Without this comparison, saying "weak
  // on" twice would switch it off again, and reload the game each time.
  if (isWeak == Ads().IsLED()) return;
  Ads().DebugToggleLed();
  CleanReloadManager::Instance().StartCleanReload();
}
std::string IsWeak() {
  return Ads().IsLED() ? "on" : "off";
}

std::vector<std::string> BoostNames() {
  std::vector<std::string> names;
  for (const auto& type : engine::EnumerationOf<RvBoosterType>().Members()) {
    // INVALID and whatever is numbered after it are no boosts to choose, so the panel's list
    // leaves them out.
    if (static_cast<RvBoosterType>(type.value) < RvBoosterType::INVALID) names.push_back(type.name);
  }
  return names;
}
void SpawnBoost(RvBoosterType type) {
  // Comes first, so that without a manager it raises before a boost on the floor is removed.
  RvBoostSpawnManager& boosts = Needed(RvBoostSpawnManager::Instance());
  // One that lies there already might be gone in a moment.
  engine::World::Visit<RvBoostObject>([type](RvBoostObject& boost) {
    if (boost.type == type) boost.AutoDestroyObject();
  });
  boosts.DebugEndRest(type);
  boosts.DebugSpawnBoost(type);
}
void EndBoost(RvBoosterType type) {
  // A boost with no time left is passed over silently, without an error.
  if (RunningBoosts::HasTime(type)) UpgradeCharacter::RemoveActivatedUpgrade(type);
}

// The 60 places this section after the days at 50 and before the bot at 100. Functions that take a
// bool become on|off switches by their signature alone. Only those with .now can tell how they
// stand; for "no-banner" and "skip-videos" Now() is an empty text.
const DebugSection ads{60,
                       "Advertisements and boosts",
                       {{"ad", "Show one that interrupts", &ShowInterstitial},
                        {"video", "Show one for a reward", &ShowVideo},
                        {"break", "Announce a break", &ShowCommercialBreak},
                        {"ad-state", "What the networks say", &ShowNetworkState},
                        {"no-breaks", "No breaks", &HideBreaks, {.now = &AreBreaksHidden}},
                        {"no-banner", "No banner", &HideBanner},
                        {"skip-videos", "Rewards without the video", &SkipVideos},
                        {"weak", "As on a weak device", &BeWeak, {.now = &IsWeak}},
                        {"boost", "Lay a boost on the floor", &SpawnBoost, {.choices = &BoostNames}},
                        {"end-boost", "End a running boost", &EndBoost, {.choices = &BoostNames}}}};

}  // namespace
}  // namespace game
