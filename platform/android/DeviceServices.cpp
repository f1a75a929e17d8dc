/*
 * Plays the Android device services that the game looks up: an activity hands out managers for
 * memory, telephony and packages, and defined classes answer for settings and identifiers.
 * AddDeviceServices makes the activity once and sets it as a field of the player class. From there
 * the game reaches a manager through getSystemService or getPackageManager, and each such call
 * makes a new object. These objects keep no changing state, so their answers come from the Device,
 * from /proc/meminfo or from constants.
 */
#include <fstream>

#include "engine/base/Device.h"
#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

using engine::Device;

constexpr int64_t kMegabyte = 1024 * 1024;

AndroidHandle Make(const char* className) {
  return std::make_shared<AndroidObject>(className);
}

// What the machine has to give without taking it from others.
int64_t FindAvailableMemory() {
  std::ifstream facts("/proc/meminfo");
  // Each round reads the first word of a line and then drops the rest of that line. The number is
  // only read where the name matches, so no other line can disturb the stream. It counts in units
  // of 1024 bytes: 2048 becomes 2097152. Where the file can't be opened, the loop never runs and
  // the answer is 0, which TellMemory reports as low memory.
  for (std::string name; facts >> name; facts.ignore(INT16_MAX, '\n')) {
    int64_t kilobytes = 0;
    if (name == "MemAvailable:" && facts >> kilobytes) return kilobytes * 1024;
  }
  return 0;
}

void TellMemory(const AndroidHandle& info) {
  constexpr int64_t kThreshold = 200 * kMegabyte;
  const int64_t total = Device::Current().memorySize * kMegabyte;
  // The Device may claim less memory than the machine has, and the game must not see more
  // available than there is in total. With a memorySize of 4096 and 10 GB free on the machine,
  // both numbers are 4096 MB.
  const int64_t available = std::min(total, FindAvailableMemory());
  info->Set("totalMem", total);
  info->Set("availMem", available);
  info->Set("threshold", kThreshold);
  info->Set("lowMemory", available < kThreshold);
}

AndroidHandle MakeActivityManager() {
  AndroidHandle manager = Make("android.app.ActivityManager");
  manager->On("getMemoryInfo", &TellMemory);
  manager->On("isLowRamDevice", [] { return false; });
  return manager;
}

// There is no network of a carrier here.
AndroidHandle MakeTelephonyManager() {
  AndroidHandle manager = Make("android.telephony.TelephonyManager");
  manager->On("getNetworkOperatorName", [] { return std::string(); });
  return manager;
}

// Knows one program that shows pages.
AndroidHandle MakePackageManager() {
  AndroidHandle manager = Make("android.content.pm.PackageManager");
  manager->On("getApplicationInfo", [](const std::string&, int) {
    constexpr int kApiLevel = 33;
    AndroidHandle info = Make("android.content.pm.ApplicationInfo");
    info->Set("targetSdkVersion", kApiLevel);
    return info;
  });
  manager->On("resolveActivity", [](const AndroidHandle&, const engine::Value&) {
    AndroidHandle browser = Make("android.content.pm.ResolveInfo");
    browser->On("loadLabel", [](const AndroidHandle&) {
      AndroidHandle label = Make("java.lang.String");
      label->On("toString", [] { return std::string("browser"); });
      return label;
    });
    return browser;
  });
  return manager;
}

AndroidHandle MakeActivity() {
  AndroidHandle activity = Make("android.app.Activity");
  // The return type is spelled out because the branches return handles and a null pointer, from
  // which the compiler could deduce no common type. Any other service name gets null.
  activity->On("getSystemService", [](const std::string& name) -> AndroidHandle {
    if (name == "activity") return MakeActivityManager();
    if (name == "phone") return MakeTelephonyManager();
    return nullptr;
  });
  activity->On("getPackageManager", &MakePackageManager);
  activity->On("getContentResolver", [] { return Make("android.content.ContentResolver"); });
  activity->On("runOnUiThread", [](const AndroidHandle& runnable) {
    // The lambda holds its own copy of the handle, so the runnable lives until its turn comes,
    // even if the caller has let go of it.
    AndroidBridge::Later([runnable] { runnable->Call("run"); });
  });
  return activity;
}

void AddIdentifiers() {
  AndroidBridge::Define("android.provider.Settings$Secure")
      .On("getInt", [](const AndroidHandle&, const std::string& name) { return name == "limit_ad_tracking"; })
      .On("getString", [](const AndroidHandle&, const std::string& name) {
        return name == "android_id" ? Device::Id() : std::string();
      });
  AndroidBridge::Define("com.google.android.gms.ads.identifier.AdvertisingIdClient")
      .On("getAdvertisingIdInfo", [](const AndroidHandle&) {
        AndroidHandle info = Make("AdvertisingIdClient.Info");
        info->On("isLimitAdTrackingEnabled", [] { return true; });  // nobody is tracked
        info->On("getId", [] { return std::string("00000000-0000-0000-0000-000000000000"); });
        return info;
      });
}

}  // namespace

void AddDeviceServices() {
  AndroidBridge::Define("com.brimvel.engine.Player").Set("currentActivity", MakeActivity());
  AndroidBridge::Define("android.app.ActivityManager$MemoryInfo");
  AndroidBridge::Define("android.content.Intent");
  AndroidBridge::Define("android.content.pm.ResolveInfo");
  AndroidBridge::Define("android.content.pm.PackageManager$ApplicationInfoFlags");
  // The flag bits are dropped, which loses nothing, since resolveActivity ignores its second
  // argument.
  AndroidBridge::Define("android.content.pm.PackageManager$ResolveInfoFlags").On("of", [](int64_t) {
    return Make("android.content.pm.PackageManager$ResolveInfoFlags");
  });
  AndroidBridge::Define("android.net.Uri").On("parse", [](const std::string&) {
    return Make("android.net.Uri");
  });
  AddIdentifiers();
}

}  // namespace platform
