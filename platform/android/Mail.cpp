/*
 * Hands the mail plugin's sendMail straight to Browser::Write and keeps no state.
 */
#include "platform/AndroidBridge.h"
#include "platform/Browser.h"
#include "platform/android/Plugins.h"

namespace platform {

void AddMail() {
  AndroidBridge::Define("com.brimvel.engineplugins.mail.MailPlugin").On("sendMail", &Browser::Write);
}

}  // namespace platform
