/*
 * Answers questions about the device by asking the Android utilities class, each with a fallback
 * value and a message for failure. The address of the games page and the advertisement times come
 * from the environment and a registered function instead.
 */
#include "framework/CorvexApi.h"

#include "framework/AndroidPlugin.h"
#include "framework/GlobalContext.h"
#include "framework/HttpRequest.h"

namespace framework {
namespace {

constexpr AndroidPlugin kUtilities("com.brimvel.corvex.utils.Utilities");
constexpr const char* kUnknown = "unknown";

}  // namespace

bool CorvexApi::IsAppInstalled(const std::string& scheme) const {
  return kUtilities.Ask("isPackageInstalled", false, "CorvexApi: IsAppInstalled failed!", scheme);
}

float CorvexApi::AppElapsedTime() const {
  // The fallback is in milliseconds like the real answer: -1000 / 1000 gives the -1 that callers
  // know as unknown.
  const auto milliseconds = kUtilities.Ask("getAppElapsedTime", int64_t{-1000},
                                           "CorvexApi: Can not get the AppElapsedTime property!");
  return static_cast<float>(milliseconds) / 1000;
}

const std::string& CorvexApi::Browser() {
  // Empty means not asked yet. A failure stores "unknown", so it is not asked again.
  if (browser_.empty()) {
    browser_ = kUtilities.Ask("getAndroidBrowser", std::string(kUnknown),
                              "CorvexApi: Can not get the Browser property!");
  }
  return browser_;
}

float CorvexApi::GetRefreshRate() const {
  return kUtilities.Ask("getRefreshRate", 0.0f, "CorvexApi: GetRefreshRate failed!");
}

std::string CorvexApi::GetMoreGameURL() const {
  return HttpRequest::Backend() +
         "/moreGames2/moregames.php?appName=" + GlobalContext::Environment().CurrentPlatform().appName +
         "&device=android";
}

CorvexApi::AdTimes CorvexApi::GetAdTimes(AdKind kind) const {
  // Without a registered function the default times, all 0, are returned, since calling an empty
  // one would throw.
  const bool isServed = GlobalContext::Environment().enableAdsSdk == AdsSdkEnum::AppLovinMax;
  return isServed && findAdTimes_ ? findAdTimes_(kind) : AdTimes();
}

}  // namespace framework
