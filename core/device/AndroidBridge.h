#pragma once

#include <string>

#include "platform/AndroidBridge.h"

namespace core {

// The Android objects that many ask for, kept because each way across the bridge costs time. They are let go
// when memory runs low. Whatever the phone refuses is raised as a platform::AndroidError.
class AndroidBridge {
 public:
  using Handle = platform::AndroidHandle;

  static constexpr int MIN_TARGET_API = 31;

  static Handle Activity();
  static Handle PackageManager();
  static Handle ApplicationInfo();
  static Handle SystemLocale();

  class Classes {
   public:
    static Handle EnginePlayer() { return Get("com.brimvel.engine.Player"); }
    static Handle Uri() { return Get("android.net.Uri"); }
    static Handle Intent() { return Get("android.content.Intent"); }
    static Handle ResolveInfo() { return Get("android.content.pm.ResolveInfo"); }
    static Handle ResolveInfoFlags() { return Get("android.content.pm.PackageManager$ResolveInfoFlags"); }
    static Handle ApplicationInfoFlags() {
      return Get("android.content.pm.PackageManager$ApplicationInfoFlags");
    }
    static Handle Locale() { return Get("java.util.Locale"); }

   private:
    static Handle Get(const char* name);
  };

  // The API level that the program is made for.
  static int TargetAPI();
  // Of the build: 245 for the version "245.aab", 0 when there is none.
  static int VersionCode();

  static void RunOnUIThread(const Handle& runnable);
  static Handle MakeUri(const std::string& uri);
  template <class... Args>
  static Handle MakeIntent(const std::string& intent, const Args&... args) {
    return platform::AndroidBridge::New(Classes::Intent()->ClassName(), intent, args...);
  }

  // The boot calls this.
  static void OnAppLaunch();

 private:
  static void Dispose();
};

}  // namespace core
