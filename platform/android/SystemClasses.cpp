/*
 * Describes the system's version and its language to the game, the latter from the Device's
 * locale.
 */
#include <unicode/uloc.h>

#include "engine/base/Device.h"
#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

void AddLocale() {
  AndroidBridge::Define("java.util.Locale").On("getDefault", []() -> AndroidHandle {
    const std::string& locale = engine::Device::Current().locale;
    // For "en-US" the dash is at 2, which gives "en" and "US". For "en" alone both cuts are held
    // at the length, so the country is empty and substr doesn't throw.
    const size_t dash = std::min(locale.find('-'), locale.size());
    const auto found = std::make_shared<AndroidObject>("java.util.Locale");
    // Copies the locale's text, so a Locale keeps its answers even if the Device's changes later.
    found->On("getLanguage", [=] { return locale.substr(0, dash); });
    found->On("getISO3Language", [=] { return std::string(uloc_getISO3Language(locale.c_str())); });
    found->On("getCountry", [=] { return locale.substr(std::min(dash + 1, locale.size())); });
    return found;
  });
}

}  // namespace

void AddSystemClasses() {
  constexpr int kApiLevel = 33;
  AndroidBridge::Define("android.os.Build$VERSION").Set("SDK_INT", kApiLevel);
  AddLocale();
}

}  // namespace platform
