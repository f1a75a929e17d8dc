/*
 * Fetches Android objects through the platform's bridge and keeps them for later calls. They rest
 * on each other: the first ApplicationInfo asks for PackageManager, that for Activity, and that
 * for the class of the player. OnAppLaunch hooks Dispose to low memory, which empties the store,
 * and later calls fill it again.
 */
#include "core/device/AndroidBridge.h"

#include "core/GitStamp.h"
#include "core/Parsing.h"
#include "core/Tonsole.h"
#include "engine/base/Device.h"
#include "engine/base/PerRun.h"

namespace core {
namespace {

using Handle = AndroidBridge::Handle;

struct Handles {
  engine::OrderedMap<std::string, Handle> classes;
  Handle activity;
  Handle packageManager;
  Handle applicationInfo;
  Handle systemLocale;
};
engine::PerRun<Handles> handles;
// Stands apart from Handles, so Dispose leaves the number alone.
engine::PerRun<std::optional<int>> targetAPI;

// Calls make only while the field is empty. When make throws, the field stays empty and the next
// call tries again.
template <class Make>
Handle Keep(Handle Handles::*kept, Make make) {
  if (!(*handles.*kept)) {
    Handle made = make();
    *handles.*kept = std::move(made);
  }
  return *handles.*kept;
}

int ReadTargetAPI() {
  try {
    // Both a level of 0 and a refusal by the phone end in MIN_TARGET_API; the refusal is logged,
    // not passed on.
    const int level = AndroidBridge::ApplicationInfo()->Get<int>("targetSdkVersion");
    if (level != 0) return level;
  } catch (const platform::AndroidError& failure) {
    Tonsole::NFE(failure);
  }
  return AndroidBridge::MIN_TARGET_API;
}

}  // namespace

Handle AndroidBridge::Classes::Get(const char* name) {
  // Makes an empty entry for a new name. If the class isn't found that entry stays empty, so a
  // later call searches again and throws again.
  Handle& kept = handles->classes[name];
  if (!kept) kept = platform::AndroidBridge::FindClass(name);
  if (!kept) throw platform::AndroidError("there is no class " + std::string(name));
  return kept;
}

Handle AndroidBridge::Activity() {
  return Keep(&Handles::activity, [] { return Classes::EnginePlayer()->Get<Handle>("currentActivity"); });
}
Handle AndroidBridge::PackageManager() {
  return Keep(&Handles::packageManager, [] { return Activity()->Call<Handle>("getPackageManager"); });
}
Handle AndroidBridge::ApplicationInfo() {
  return Keep(&Handles::applicationInfo, [] {
    return PackageManager()->Call<Handle>("getApplicationInfo", engine::Device::Current().applicationId, 0);
  });
}
Handle AndroidBridge::SystemLocale() {
  return Keep(&Handles::systemLocale, [] { return Classes::Locale()->Call<Handle>("getDefault"); });
}

int AndroidBridge::TargetAPI() {
  // Whatever was read is kept, the fallback included, so a failure is logged once and not retried.
  if (!*targetAPI) *targetAPI = ReadTargetAPI();
  return **targetAPI;
}

int AndroidBridge::VersionCode() {
  const std::string version = GitStamp::ProjectState().Version;
  const size_t end = version.find(".aab");
  if (end == std::string::npos) return 0;
  // For "245.aab" the end is 3 and "245" is parsed; text that is no number gives 0, just as a
  // version without ".aab" does.
  return Parsing::TryParse<int32_t>(version.substr(0, end)).value_or(0);
}

void AndroidBridge::RunOnUIThread(const Handle& runnable) {
  Activity()->Call("runOnUiThread", runnable);
}

Handle AndroidBridge::MakeUri(const std::string& uri) {
  return Classes::Uri()->Call<Handle>("parse", uri);
}

void AndroidBridge::OnAppLaunch() {
  engine::Device::OnLowMemory() += engine::Callback<>::To<&AndroidBridge::Dispose>();
}

void AndroidBridge::Dispose() {
  *handles = {};
  engine::Device::OnLowMemory() -= engine::Callback<>::To<&AndroidBridge::Dispose>();
}

}  // namespace core
