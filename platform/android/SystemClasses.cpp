#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {

void AddSystemClasses() {
  constexpr int kApiLevel = 33;
  AndroidBridge::Define("android.os.Build$VERSION").Set("SDK_INT", kApiLevel);
}

}  // namespace platform
