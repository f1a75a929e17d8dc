/*
 * Ties each key to a small function that asks a manager for the state at the moment it is called.
 * Writing the functions down touches no manager, so these constants can be built before the
 * managers are. The key for audio answers with a fixed text.
 */
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/services/LoggedEvent.h"

// What events tell of advertisements.

namespace game {
namespace {

const LoggedFact ready{"ad_ready", [] { return AdsManager::Instance().GetAdReadyState(); }};
const LoggedFact fill{"ad_fill", [] { return AdsManager::Instance().GetAdFillState(); }};
const LoggedFact error{"ad_load_error", [] { return AdsManager::Instance().GetAdLoadErrorString(); }};
const LoggedFact videoReady{"rv_ready", [] { return AdsManager::Instance().GetRvReadyState(); }};
const LoggedFact videoError{"rv_load_error", [] { return AdsManager::Instance().GetRvLoadFailString(); }};
const LoggedFact openingFill{"AoA_fill", [] { return AppOpenAdsManager::Instance().GetAdFillState(); }};
// The game has none that are only heard.
const LoggedFact audioReady{"audio_ad_ready", [] { return "no fill"; }};

}  // namespace
}  // namespace game
