/*
 * Counts advertisements and sessions in saved values and reports them, along with launches and
 * purchases, to the analytics services. Init subscribes to the events of advertisements, missing
 * fills and purchases and then logs the launch; from there on the handlers run as events arrive. A
 * successful advertisement is counted first and reported afterwards, so that the numbers sent are
 * read after the counting. Sessions and daily counts go by the UTC date, while the day of playing
 * goes by the local clock.
 */
#include "game/services/LoggingTcrHelper.h"

#include <algorithm>

#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/BvLogs.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/services/SessionProperties.h"
#include "game/services/TenjinHelper.h"
#include "game/services/ZephraHelper.h"
#include "game/tables/ServiceSettings.h"
#include "game/tables/TenjinLogConfigTable.h"

namespace game {
namespace {

using engine::Clock;
using engine::DateTime;
using engine::Preferences;
using framework::EventCenter;
using framework::SaveDataHelper;
using framework::SaveKeys;
namespace Saved = PlayerPrefsProperties;

// The seven names with an equals sign take the arguments of Fill in the order of the template
// types; day_of_playing has none and gets no argument here. A new value needs its type, its name
// and its place in the call together.
constexpr EventForm<std::string, int, std::string, std::string, std::string, double, std::string> kAd{
    "",
    "error_string= error_code= source= network= state= value= day_of_playing "
    "mediation_group="};

// What is counted of each kind of advertisement, and how it is told.
struct AdCounts {
  AdType type;
  const SavedValue<int>& all;
  const SavedValue<int>& today;
  const SavedValue<DateTime>& last;
  const char* event;
  const char* firebaseEvent;
};
// The first row with the event's type is taken, so a type belongs here once. The references lead
// to the saved values themselves, and a read after counting sees the new number.
const AdCounts kAdCounts[] = {
    {AdType::Banner, Saved::BannerCount, Saved::BannerCountToday, Saved::LastBannerTime, "LTV_Ad_Banner",
     "ltv_bnr_"},
    {AdType::Interstitial, Saved::InterstitialCount, Saved::InterstitialCountToday,
     Saved::LastInterstitialTime, "LTV_Ad_Interstitial", "ltv_int_"},
    {AdType::RewardedVideo, Saved::RVCount, Saved::RVCountToday, Saved::LastRVTime, "LTV_Ad_Video",
     "ltv_ad_video_"},
    {AdType::AppOpenAd, Saved::AppOpenAdCount, Saved::AppOpenAdCountToday, Saved::LastAppOpenAdTime,
     "LTV_AppOpen", "ltv_appopen_"},
};

void Increment(const SavedValue<int>& count) {
  count.Set(count() + 1);
}

// One more today, or the first one of a new day.
void CountToday(const SavedValue<int>& today, const SavedValue<DateTime>& last) {
  // The old date must be compared before it is overwritten, or it would match every time. With 4
  // counted and the last one today, 5 is stored; with the last one yesterday, 1.
  const DateTime now = Clock::UtcNow();
  today.Set(last().Date() == now.Date() ? today() + 1 : 1);
  last.Set(now);
}

// Each is told once, as the player reaches it.
void LogVideoMilestones() {
  // This count is separate from RVCount, which stops rising once CountVideo has reported its goal.
  const int count = Preferences::GetInt(SaveKeys::RV_COUNT) + 1;
  Preferences::SetInt(SaveKeys::RV_COUNT, count);
  if (count == 1 || count == 3 || count == 10) {
    FirebaseHelper::Instance().LogEvent(engine::Format("rv_{0}_complete", count));
  }
}

// Videos are counted until he has seen as many as an advertisement for the game has to bring.
void CountVideo() {
  if (Saved::IsUaRvLogged()) return;
  Increment(Saved::RVCount);
  const auto goal = TenjinLogConfigTable::Instance().FirstNRv;
  // With a goal of 5 and an AudioRvCount of 2, the third video makes 2 + 3 and is reported. While
  // no goal is enabled, RVCount still rises and the flag stays unset.
  if (!goal || !goal->enable || goal->value != Saved::AudioRvCount() + Saved::RVCount()) return;
  const std::string event = "rv_" + std::to_string(goal->value);
  TenjinHelper::LogEvent(event);
  FirebaseHelper::Instance().LogEvent(event);
  Saved::IsUaRvLogged.Set(true);
}

// The number of the type picks the key, so kKeys has to keep the order of AdsType. A setting that
// isn't there counts as false, and nothing is logged.
bool IsNoFillLogged(AdsType type) {
  constexpr const char* kKeys[] = {"logNoWaterfallFillBanner", "logNoWaterfallFillInterstitial",
                                   "logNoWaterfallFillRV"};
  const auto& environment = framework::GlobalContext::Environment();
  const ServiceSettings settings(environment.loggingTcrFlightTable, environment.loggingTcrFlightColumn);
  return settings.GetIfThere(kKeys[static_cast<int>(type)], false);
}

}  // namespace

void LoggingTcrHelper::Init() {
  EventCenter::RegisterEvent<OnAdsEventV2, &LoggingTcrHelper::OnAdsEvent>(this);
  EventCenter::RegisterEvent<OnAdsNoFillEvent, &LoggingTcrHelper::OnAdsNoFill>(this);
  EventCenter::RegisterEvent<OnIapEvent, &LoggingTcrHelper::OnIap>(this);
  // The date is stored before anything is logged, so that the day of playing already has its
  // start.
  if (framework::GlobalContext::IsFirstLaunch()) {
    RecordFirstLaunchTime();
    Localytics::Log_FirstLanuch();
  }
  LogAppLaunch();
}

// ---- the first launch

int LoggingTcrHelper::DayOfPlaying() {
  // Full days since the first launch, plus one. After a first launch on Monday at 10:00, Tuesday
  // 09:00 is still day 1 and Tuesday 10:00 is day 2.
  return (Clock::LocalNow() - FirstLaunchDate()).Days() + 1;
}

DateTime LoggingTcrHelper::FirstLaunchDate() {
  // Min stands for a date that was never stored.
  const DateTime date =
      SaveDataHelper::Instance().GetDateTime(SaveKeys::FIRST_LAUNCH_DATE_TIME, DateTime::Min());
  if (date != DateTime::Min()) return date;
  // Older versions wrote a text without the signs that some devices refuse.
  const std::string text = Preferences::GetText(
      SaveKeys::FIRST_LAUNCH_TIME, SaveDataHelper::Instance().GetString(SaveKeys::FIRST_LAUNCH_TIME, ""));
  // A text such as 2019-05-01 10_30_00 becomes 2019/05/01 10:30:00 before it is parsed. If that
  // fails, the present moment is stored as the first launch, and later calls return it.
  const auto old = DateTime::Parse(engine::Replace(engine::Replace(text, "_", ":"), "-", "/"));
  return old ? *old : RecordFirstLaunchTime();
}

DateTime LoggingTcrHelper::RecordFirstLaunchTime() {
  const DateTime now = Clock::LocalNow();
  SaveDataHelper::Instance().SetDateTime(SaveKeys::FIRST_LAUNCH_DATE_TIME, now);
  return now;
}

void LoggingTcrHelper::LogAppLaunch() {
  FirebaseHelper::Instance().LogEvent("app_launch");
  LogSession("fresh");
  BvLogs::BvAppLaunchLog("direct");
}

// Days change by UTC.
void LoggingTcrHelper::LogSession(const std::string& type) {
  // Taken before LastSessionTime is set below, which would make every session one of the same day.
  // The counts are also saved before the launch is logged, so they include this session by then.
  const bool isSameDay = Saved::LastSessionTime().Date() == Clock::UtcNow().Date();
  Increment(Saved::SessionCount);
  Saved::SessionCountToday.Set(isSameDay ? Saved::SessionCountToday() + 1 : 1);
  Localytics::Log_AppLaunch(type);
  Saved::LastSessionTime.Set(Clock::UtcNow());
}

// ---- advertisements and purchases

void LoggingTcrHelper::OnAdsEvent(OnAdsEventV2& event) {
  const auto* counts = std::ranges::find(kAdCounts, event.adType, &AdCounts::type);
  if (counts == std::end(kAdCounts)) return;
  const std::string state = engine::ToLower(engine::EnumText(event.state));
  EventTexts texts = kAd.Fill(event.error, event.errorCode, event.source, event.network, state, event.value,
                              event.mediationGroup);
  // Only a success is counted; other states are reported with the counts as they stand. Videos
  // raise their total in CountVideo, so after its goal only their daily count goes on.
  if (event.state == AdsState::Success) {
    if (event.adType == AdType::RewardedVideo) {
      LogVideoMilestones();
      CountVideo();
    } else {
      Increment(counts->all);
    }
    CountToday(counts->today, counts->last);
  }
  texts["count"] = std::to_string(counts->all());
  texts["count_today"] = std::to_string(counts->today());
  Localytics::TagEvent(counts->event, std::move(texts));
  // The state in lower case ends the name, as in ltv_int_success for an interstitial whose state
  // reads Success.
  FirebaseHelper::Instance().LogEvent(counts->firebaseEvent + state);
}

void LoggingTcrHelper::OnAdsNoFill(OnAdsNoFillEvent& event) {
  if (!IsNoFillLogged(event.adsType)) return;
  ZephraHelper::Instance().LogEvent("AdsNoFill",
                                    {{"type", engine::EnumText(event.adsType)}, {"trigger", event.source}});
}

void LoggingTcrHelper::OnIap(OnIapEvent& event) {
  // Ignored products report neither start nor completion, and other states of a purchase send
  // nothing.
  if (std::ranges::count(ignoreIapIdList_, event.productId)) return;
  if (event.state == IapState::Attempt) FirebaseHelper::Instance().LogEvent("purchase_start");
  if (event.state == IapState::Completed) FirebaseHelper::Instance().LogEvent("purchase_complete");
}

}  // namespace game
