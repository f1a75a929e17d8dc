/*
 * Names the values of sessions, advertisements and purchases that are kept in the save, each with
 * its type, its key and, for some, what it is before anything was saved. Being inline, each is one
 * object for all files that include this header. The text in quotes is the key, so changing it
 * would lose touch with what players have already saved.
 */
#pragma once

#include "engine/base/Clock.h"
#include "game/save/SavedValue.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<int> SessionCountToday{"SessionCountToday"};
// The clock's function is handed over, not a time read when the program loads.
inline const SavedValue<engine::DateTime> LastSessionTime{"LastSessionTime", &engine::Clock::UtcNow};
inline const SavedValue<engine::DateTime> LastLocalLoginDate{"LastLocalLoginDate"};
inline const SavedValue<float> TotalPlayTime{"TotalPlayTime"};
inline const SavedValue<engine::DateTime> LatestUnlockTime{"LatestUnlockTime", &engine::Clock::UtcNow};
// Starts at the latest possible time, so that a comparison with the present finds it still ahead.
inline const SavedValue<engine::DateTime> OfflineTimer{"offlineTimer", engine::DateTime::Max()};
inline const SavedValue<bool> AskNotificationPermission{"AskNotificationPermission"};

// ---- advertisements that were shown
inline const SavedValue<int> BannerCount{"BannerCount"};
inline const SavedValue<int> BannerCountToday{"BannerCountToday"};
// The advertisement times start from the local clock, while the session and unlock times above
// start from UTC; the two kinds can't be compared without converting.
inline const SavedValue<engine::DateTime> LastBannerTime{"LastBannerTime", &engine::Clock::LocalNow};
inline const SavedValue<int> InterstitialCount{"InterstitialCount"};
inline const SavedValue<int> InterstitialCountToday{"InterstitialCountToday"};
inline const SavedValue<engine::DateTime> LastInterstitialTime{"LastInterstitialTime",
                                                               &engine::Clock::LocalNow};
inline const SavedValue<int> RVCount{"RVCount"};
inline const SavedValue<int> RVCountToday{"RVCountToday"};
inline const SavedValue<engine::DateTime> LastRVTime{"LastRVTime", &engine::Clock::LocalNow};
inline const SavedValue<int> AudioRvCount{"AudioRvCount"};
inline const SavedValue<int> AppOpenAdCount{"AppOpenAdCount"};
inline const SavedValue<int> AppOpenAdCountToday{"AppOpenAdCountToday"};
inline const SavedValue<engine::DateTime> LastAppOpenAdTime{"LastAppOpenAdTime", &engine::Clock::LocalNow};

// ---- purchases, and what of them was told
inline const SavedValue<int> HardCurrencyPurchaseCount{"HardCurrencyPurchaseCount"};
inline const SavedValue<int> HardCurrencyPurchaseCountToday{"HradCurrencyPurchaseCountToday"};
inline const SavedValue<bool> IsUaAllIapLogged{"IsUaAllIapLogged"};
inline const SavedValue<bool> IsUaIapLogged{"IsUaIapLogged"};
inline const SavedValue<bool> IsUaRvLogged{"IsUaRvLogged"};

}  // namespace game::PlayerPrefsProperties
