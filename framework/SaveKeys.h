/*
 * Gathers the stored names in one place as compile-time constants, so that writer and reader of a
 * value can't differ in spelling. The text is what finds a stored value again: changing it leaves
 * the old value behind under the old name, while renaming the constant is harmless. Two constants
 * with the same text would share one value.
 */
#pragma once

#include <string_view>

namespace framework {

// The names under which the framework's services keep small values, in the preferences unless said otherwise.
struct SaveKeys {
  using Key = std::string_view;

  static constexpr Key LAST_UPDATE_HASH = "Brimvel_Flight_LAST_UPDATE_HASH";
  static constexpr Key LAST_FLIGHT_APP_VERSION = "Brimvel_Flight_LAST_VERSION";
  static constexpr Key CURRENT_FLIGHT_NUMBER_FOR_LOGGING = "Brimvel_CURRENT_FLIGHT_NUMBER";
  // Only the beginning of a name. A string_view can't be appended to, so a std::string has to be
  // made of it first.
  static constexpr Key DEBUG_FLIGHT_NUMBER = "Brimvel_DEBUG_FLIGHT_NUMBER";  // and the app's version
  // Differs from LAST_UPDATE_HASH in the text as well, so that neither hash overwrites the other.
  static constexpr Key CROSS_PROMO_LAST_UPDATE_HASH = "Brimvel_CrossPromo_Flight_LAST_UPDATE_HASH";
  static constexpr Key IS_OPT_OUT = "Brimvel_Privacy_IS_OPT_OUT";
  static constexpr Key GEO_CACHED_COUNTRY_CODE = "Brimvel_Geo_CACHED_COUNTRY_CODE";
  static constexpr Key ENABLE_ZEPHRA_LOGGING = "Brimvel_Localytics_ENABLE_ZEPHRA_LOGGING";
  static constexpr Key RV_COUNT = "Brimvel_Logging_RV_COUNT";
  static constexpr Key IS_FIRST_LAUNCH = "Brimvel_Logging_IS_FIRST_LAUNCH";
  static constexpr Key FIRST_LAUNCH_TIME = "Brimvel_Logging_FIRST_LAUNCH_TIME";  // the next one's older form
  static constexpr Key FIRST_LAUNCH_DATE_TIME = "Brimvel_Logging_FIRST_LAUNCH_DATE_TIME";  // save store
  static constexpr Key BV_ERROR_LOGGER_VERSION = "Brimvel_BvErrorLogger_Version";
  static constexpr Key BV_LOGS_LOG_ID = "Brimvel_BvLogsHelper_logId";
  static constexpr Key BV_LOGS_OLDEST_ID = "Brimvel_BvLogsHelper_oldestLogId";
  static constexpr Key LAST_RATE_ME_VERSION = "Brimvel_RateMe_LAST_VERSION";
  static constexpr Key RATE_ME_COUNTER = "Brimvel_RateMe_COUNTER";
  static constexpr Key RATE_ME_IS_DUE = "Brimvel_RateMe_IS_DUE";
  static constexpr Key RATE_ME_IS_UPDATE_USER = "Brimvel_RateMe_IS_UPDATE_USER";
  static constexpr Key RATE_ME_HAS_RATED = "Brimvel_RateMe_HAS_RATED";
  static constexpr Key APP_UPDATE_COUNTER = "Brimvel_AppUpdate_COUNTER";
  static constexpr Key ADS_GAME_WIN_COUNTER = "Brimvel_Ads_GAME_WIN_COUNTER";
  static constexpr Key SCREEN_RECORDING_ENABLE_RECORDING = "Brimvel_ScreenRecording_ENABLE_RECORDING";
  // This name and the next three lack the "Brimvel_" in front, so nothing sets them apart from a
  // key that a game picks itself.
  static constexpr Key IDFA_APP_VERSION = "IDFA_APP_VERSION";
  static constexpr Key IDFA_IS_UPDATE_BEFORE = "IDFA_IS_UPDATE_BEFORE";
  static constexpr Key IDFA_SHOWCOUNT = "IDFA_SHOWCOUNT";
  static constexpr Key IDFA_LAST_TIME_CHECK_TIME = "IDFA_LAST_TIME_CHECK_TIME";

  // In the save store.
  static constexpr Key LEADERBOARD_ALLTIME_HIGH_SCORE = "Brimvel_Leaderboard_ALL_TIME";
  static constexpr Key LEADERBOARD_DAILY_HIGH_SCORE = "Brimvel_Leaderboard_DAILY";
  // Begins with the whole daily score key, as the weekly pair does too. A search by prefix would
  // find both, so these keys have to be compared in full.
  static constexpr Key LEADERBOARD_DAILY_REFRESH_TIME = "Brimvel_Leaderboard_DAILY_REFRESH_TIME";
  static constexpr Key LEADERBOARD_WEEKLY_HIGH_SCORE = "Brimvel_Leaderboard_WEEKLY";
  static constexpr Key LEADERBOARD_WEEKLY_REFRESH_TIME = "Brimvel_Leaderboard_WEEKLY_REFRESH_TIME";
  // Also just a beginning: with an unlock type 3 the name would end in "PROGRESS_3", which gives
  // each type a value of its own.
  static constexpr Key PROGRESSION_PROGRESS_VALUE = "Brimvel_Progression_PROGRESS";  // "_", unlock type

  // In every save document.
  static constexpr Key SAVE_DATA_LAST_UPDATE_TIME = "Brimvel_SaveData_LAST_UPDATE_TIME";
};

}  // namespace framework
