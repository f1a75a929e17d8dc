#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {

// There is no other game of the maker on this device whose answer could count here too.
void AddConsentSync() {
  AndroidBridge::Define("com.brimvel.CmpConsentSyncPlugin").On("setConsentSyncIdentifier", [] {
    AndroidBridge::SendMessage(kReceiver, "OnConsentSync", "00000000-0000-0000-0000-000000000000");
  });
}

}  // namespace platform
