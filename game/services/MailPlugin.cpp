/*
 * Hands a mail to the Android plugin, its body already holding the user's id, the app version, the
 * device and its system.
 */
#include "game/services/MailPlugin.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "framework/AndroidPlugin.h"
#include "framework/ApplicationInfo.h"
#include "framework/DeviceInfoUtility.h"

namespace game {

bool MailPlugin::Send(const std::string& subject, const std::string& mailTo) {
  constexpr framework::AndroidPlugin kPlugin("com.brimvel.engineplugins.mail.MailPlugin");
  const std::string& system = engine::Device::Current().operatingSystem;
  const std::string body = engine::Format(
      "UDID: {0}\nTechnical: {1} / {2} / {3}\n\n(Please enter your issue here)",
      framework::ApplicationInfo::Udid(), framework::ApplicationInfo::Version(),
      framework::DeviceInfoUtility::Instance().GetDeviceName(), system.substr(0, system.find(" /")));
  return kPlugin.Ask("sendMail", false, "MailPlugin: Send failed!", mailTo, subject, body);
}

}  // namespace game
