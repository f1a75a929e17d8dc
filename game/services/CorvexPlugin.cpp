#include "game/services/CorvexPlugin.h"

#include "framework/DeviceInfoUtility.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "framework/UtilityApi.h"
#include "game/services/AndroidNotificationBadge.h"
#include "game/services/BvCrashLoggerBridge.h"
#include "game/services/CmpConsentSyncPlugin.h"
#include "game/services/CmpHelper.h"
#include "game/services/ConsentEvents.h"
#include "game/services/CrossPromoHelper.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/GoogleRateMeHelper.h"
#include "game/services/LoggingTcrHelper.h"
#include "game/services/NativeAlertView.h"
#include "game/services/TenjinHelper.h"
#include "game/services/VibrationHelper.h"
#include "game/services/ZephraHelper.h"
#include "game/stage/StartStep.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EnvironmentVariables;
using framework::GlobalContext;
using framework::SceneObjectApi;

constexpr float kPatience = 10;        // seconds, with whatever should have answered
constexpr double kSecondsForForm = 5;  // until one has to be there
constexpr double kSecondsToShowForm = 0.1;

template <class Feature>
void Init() {
  Feature::Instance().Init();
}

struct Step {
  bool EnvironmentVariables::*isOn;
  void (*init)();
};
constexpr Step kBeforeConsent[] = {
    {nullptr, &Init<NativeAlertView>},
    {&EnvironmentVariables::enableLoggingTcrHelper, &Init<LoggingTcrHelper>},
};
constexpr Step kAfterConsent[] = {
    {&EnvironmentVariables::enableBvCrashLogger, &BvCrashLoggerBridge::Init},
    {&EnvironmentVariables::enableZephraHelper, &Init<ZephraHelper>},
    {&EnvironmentVariables::enableCrossPromoHelper, &Init<CrossPromoHelper>},
    {&EnvironmentVariables::enableGoogleRateMeHelper, &Init<GoogleRateMeHelper>},
    {&EnvironmentVariables::enableFpsCalculator,
     [] { framework::DeviceInfoUtility::Instance().StartCalculateFPS(); }},
    {&EnvironmentVariables::enableNotificationBadge, &Init<AndroidNotificationBadge>},
    {&EnvironmentVariables::enableVibrationHelper, [] { VibrationHelper::Instance(); }},
};

bool IsFormShown() {
  return CmpHelper::Instance().RequestStep() == ConsentRequestStep::Shown;
}

void RunSteps(std::span<const Step> steps) {
  for (const Step& step : steps) {
    if (!step.isOn || GlobalContext::Environment().*step.isOn) RunStartStep(step.init);
  }
}

}  // namespace

void CorvexPlugin::InitAllFeature(std::function<void()> callback) {
  if (IsInit()) return callback ? callback() : void();
  initCallback = std::move(callback);
  RunSteps(kBeforeConsent);
  GlobalContext::Environment().enableCmpHelper ? SyncConsent() : InitAdsAndTenjin();
  RunSteps(kAfterConsent);
  initFlag = true;
  CheckInitCallback();
}

void CorvexPlugin::CheckInitCallback() {
  if (IsInit()) framework::UtilityApi::SafeCallback(initCallback);
}

void CorvexPlugin::GoOnAfter(float patience, const std::function<void(std::function<void()>)>& begin,
                             void (CorvexPlugin::*next)()) {
  const engine::Callback<> goOn(this, [this, next, isOver = std::make_shared<bool>(false)] {
    if (!std::exchange(*isOver, true)) (this->*next)();
  });
  SceneObjectApi::DelayCallback(GlobalContext::Instance(), patience, goOn, true);
  if (!RunStartStep([&] { begin(goOn); })) goOn();
}

// ---- the player's consent

// Another game of the maker may have asked him already.
void CorvexPlugin::SyncConsent() {
  GoOnAfter(
      kPatience,
      [](const auto& answer) { CmpConsentSyncPlugin::Instance().SetConsentSyncIdentifier(answer); },
      &CorvexPlugin::AskForConsent);
}

void CorvexPlugin::AskForConsent() {
  GoOnAfter(
      kPatience, [](const auto& answer) { CmpHelper::Instance().Init([answer](bool) { answer(); }); },
      &CorvexPlugin::InitAdsAndTenjin);
}

void CorvexPlugin::InitAdsAndTenjin() {
  const bool isAsked = GlobalContext::Environment().enableCmpHelper && EnableFeatureTable::EnableCmpHelper();
  if (!isAsked || CmpHelper::Instance().IsConsentRequestSuccess()) return InitFirebase();
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), WaitForConsent());
}

// Nothing starts while he reads the form, however long that takes.
engine::FrameTask CorvexPlugin::WaitForConsent() {
  const double start = engine::Time::RealNow();
  while (!CmpHelper::Instance().IsConsentFormLoaded() && engine::Time::RealNow() - start < kSecondsForForm) {
    co_await engine::NextFrame();
  }
  const double shownBy = engine::Time::RealNow() + kSecondsToShowForm;
  while (CmpHelper::Instance().IsConsentFormLoaded() && !IsFormShown() && engine::Time::RealNow() < shownBy) {
    co_await engine::NextFrame();
  }
  while (IsFormShown()) co_await engine::NextFrame();
  InitFirebase();
}

// ---- what needs it

void CorvexPlugin::InitFirebase() {
  GoOnAfter(
      kPatience, [](const auto& answer) { FirebaseHelper::Instance().Init(answer); },
      &CorvexPlugin::InitTenjinAndAds);
}

void CorvexPlugin::InitTenjinAndAds() {
  if (GlobalContext::Environment().enableTenjinHelper) RunStartStep(&Init<TenjinHelper>);
  isInitTenjin = true;
  RunStartStep([] { framework::EventCenter::PostEvent<OnStartAdsEvent>(); });
  CheckInitCallback();
}

}  // namespace game
