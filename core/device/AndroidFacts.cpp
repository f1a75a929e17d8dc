#include "core/device/AndroidFacts.h"

#include "core/Strings.h"
#include "core/Tonsole.h"
#include "core/device/AndroidBridge.h"
#include "core/device/DeviceSpy.h"
#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Time.h"

namespace core {
namespace {

using Handle = AndroidBridge::Handle;

// Any page that whatever shows pages can show.
constexpr const char* kSomePage = "https://www.example.com";

// What `ask` gives, or `otherwise` when the phone refuses.
template <class T, class Ask>
T Try(T otherwise, Ask ask) {
  try {
    return ask();
  } catch (const platform::AndroidError& failure) {
    Tonsole::NFE(failure);
    return otherwise;
  }
}

Handle AskService(const char* name) {
  return AndroidBridge::Activity()->Call<Handle>("getSystemService", name);
}

Handle FindClass(const char* name) {
  if (Handle found = platform::AndroidBridge::FindClass(name)) return found;
  throw platform::AndroidError("there is no class " + std::string(name));
}

std::string AskSecureSetting(const char* name) {
  const auto resolver = AndroidBridge::Activity()->Call<Handle>("getContentResolver");
  return FindClass("android.provider.Settings$Secure")->Call<std::string>("getString", resolver, name);
}

// ---- memory

struct MemoryState {
  bool hasFailed = false;
  int64_t frame = -1;  // of the last answer
  AndroidFacts::Memory memory{};
};
engine::PerRun<MemoryState> memoryState;

AndroidFacts::Memory ReadMemory() {
  const Handle info = platform::AndroidBridge::New("android.app.ActivityManager$MemoryInfo");
  const Handle manager = AskService("activity");
  if (!manager) throw platform::AndroidError("there is no activity manager");
  manager->Call("getMemoryInfo", info);
  return {.total = info->Get<int64_t>("totalMem"),
          .available = info->Get<int64_t>("availMem"),
          .threshold = info->Get<int64_t>("threshold"),
          .isLow = info->Get<bool>("lowMemory")};
}

// ---- advertising

// Its maker has an identifier of its own.
bool IsAmazonDevice() {
  return engine::Device::Current().model.starts_with("Amazon");
}

AndroidFacts::AdvertisingId AskAmazon() {
  const auto resolver = AndroidBridge::Activity()->Call<Handle>("getContentResolver");
  const Handle settings = FindClass("android.provider.Settings$Secure");
  if (settings->Call<int>("getInt", resolver, "limit_ad_tracking") != 0) return {.isLimited = true};
  return {.id = AskSecureSetting("advertising_id")};
}

AndroidFacts::AdvertisingId AskGoogle() {
  const auto info = FindClass("com.google.android.gms.ads.identifier.AdvertisingIdClient")
                        ->Call<Handle>("getAdvertisingIdInfo", AndroidBridge::Activity());
  if (!info) throw platform::AndroidError("there is no advertising identifier");
  if (info->Call<bool>("isLimitAdTrackingEnabled")) return {.isLimited = true};
  return {.id = info->Call<std::string>("getId")};
}

// ---- the browser

Handle ResolveBrowser() {
  constexpr int kDefaultOnly = 65536;
  constexpr int kFirstWithFlagObjects = 33;
  const Handle intent =
      AndroidBridge::MakeIntent("android.intent.action.VIEW", AndroidBridge::MakeUri(kSomePage));
  const Handle packages = AndroidBridge::PackageManager();
  if (DeviceSpy::OSVersion().Major() < kFirstWithFlagObjects) {
    return packages->Call<Handle>("resolveActivity", intent, kDefaultOnly);
  }
  const auto flags = AndroidBridge::Classes::ResolveInfoFlags()->Call<Handle>("of", int64_t{kDefaultOnly});
  return packages->Call<Handle>("resolveActivity", intent, flags);
}

}  // namespace

std::optional<AndroidFacts::Memory> AndroidFacts::AskMemory() {
  constexpr int kFramesBetween = 38;
  const int64_t now = engine::Time::Frame();
  MemoryState& state = *memoryState;
  if (state.frame > 0 && now - state.frame < kFramesBetween) return state.memory;
  if (state.hasFailed) return std::nullopt;
  const auto memory = Try(std::optional<Memory>(), [] { return std::optional(ReadMemory()); });
  if (memory) {
    state.memory = *memory;
    state.frame = now;
  } else {
    state.hasFailed = true;
  }
  return memory;
}

AndroidFacts::AdvertisingId AndroidFacts::AskAdvertisingId() {
  return Try(AdvertisingId(), [] { return IsAmazonDevice() ? AskAmazon() : AskGoogle(); });
}

std::string AndroidFacts::AskVendorId() {
  return Try(std::string(), [] { return AskSecureSetting("android_id"); });
}

std::string AndroidFacts::AskCarrier() {
  return Try(std::string(), [] {
    const Handle phone = AskService("phone");
    return phone ? std::string(engine::Trim(phone->Call<std::string>("getNetworkOperatorName"))) : "";
  });
}

std::string AndroidFacts::AskBrowser() {
  return Try(std::string(), []() -> std::string {
    const Handle browser = ResolveBrowser();
    const Handle label =
        browser ? browser->Call<Handle>("loadLabel", AndroidBridge::PackageManager()) : nullptr;
    return label ? std::string(engine::Trim(label->Call<std::string>("toString"))) : "";
  });
}

bool AndroidFacts::IsLowRamDevice() {
  return Try(false, [] {
    const Handle manager = AskService("activity");
    return manager && manager->Call<bool>("isLowRamDevice");
  });
}

std::string AndroidFacts::AskLanguage() {
  return Try(std::string(), [] {
    return Strings::ToUpper(AndroidBridge::SystemLocale()->Call<std::string>("getLanguage"));
  });
}

std::string AndroidFacts::AskLanguage3() {
  return Try(std::string(), [] {
    return Strings::ToUpper(AndroidBridge::SystemLocale()->Call<std::string>("getISO3Language"));
  });
}

}  // namespace core
