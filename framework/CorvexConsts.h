#pragma once

namespace framework {

// The operations of the backend, each as the enciphered text of its address. HttpRequest deciphers it when a
// request is sent. The addresses are those of the deployment that the build is made for.
struct CorvexConsts {
  static const char* const API_FLIGHT_GET_DATA;
  static const char* const API_FLIGHT2_GET_DATA;
  static const char* const API_GET_COUNTRY_WITH_IP;
  static const char* const API_CREATE_WITH_UDID;
  static const char* const API_DELETE_WITH_UDID;
  static const char* const API_LOGIN_WITH_UDID;
  static const char* const API_SUBMIT_CRASH_LOG;
  static const char* const API_SUBMIT_ERROR_LOG;
  static const char* const API_LOG_TO_SQL;
  static const char* const API_GET_USER_SHARE_DATA;
  static const char* const API_UPDATE_USER_SHARE_DATA_LARGE;
  static const char* const API_ADD_SCORE;
  static const char* const API_GET_ALL_TIME_SCORES_BY_STAGE_NUM;
  static const char* const API_GET_DAILY_SCORES_BY_STAGE_NUM;
  static const char* const API_GET_WEEKLY_SCORES_BY_STAGE_NUM;
  static const char* const API_REDEEM_CREDITS;
  static const char* const API_GET_SERVER_SIDE_TIMESTAMP;
};

}  // namespace framework
