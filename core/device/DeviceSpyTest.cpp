/*
 * Plants values in the engine's device, display, preferences and Android bridge, and checks what
 * DeviceSpy makes of them. A fact is kept once it is found, so a test that changes its source
 * assigns {} to the LittleBirdie property or calls StartAnew() before it reads again. The last
 * tests weigh facts with DeviceDimensions, DeviceFactor and DeviceDecider, two of them on facts
 * planted through LittleBirdie.
 */
#include "core/JsonAuthority.h"
#include "core/SceneFixture.h"
#include "core/device/DeviceDecider.h"
#include "core/device/LittleBirdie.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "platform/AndroidBridge.h"

namespace core {
namespace {

using engine::Device;
using engine::Display;
using engine::Preferences;
using Birdie = DeviceSpy::LittleBirdie;

class DeviceSpyTest : public SceneFixture {
 protected:
  // As after a start on the same files.
  static void StartAnew() { engine::ResetStatics(); }

  engine::LogCapture log;
  engine::FakeClock clock;
};

TEST_F(DeviceSpyTest, TakesTheMakerFromTheModel) {
  // The first space parts the maker from the model, so "Google Pixel 6" keeps the space in "Pixel
  // 6". Without a space both are the whole text, and "n/a" counts as nothing.
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"samsung SM-G991B", "samsung", "SM-G991B"},
      {"Google Pixel 6", "Google", "Pixel 6"},
      {"Phone", "Phone", "Phone"},
      {"n/a", "", ""}};
  for (const auto& [all, brand, model] : cases) {
    Device::Current().model = all;
    // Without these two the second case would still read "samsung" and "SM-G991B", kept from the
    // first.
    Birdie::Brand = {};
    Birdie::Model = {};
    EXPECT_EQ(DeviceSpy::Brand(), brand);
    EXPECT_EQ(DeviceSpy::Model(), model);
  }
}

TEST_F(DeviceSpyTest, KeepsIdentifiersThatAreLongEnough) {
  Preferences::SetText("VENDOR_UDID", "0123456789abcdef");
  EXPECT_EQ(DeviceSpy::UDID(), "0123456789abcdef");
  Preferences::SetText("VENDOR_UDID", "short");
  // An assignment gets as far as deleting a preference only when it changes what is known. Here
  // the long identifier is known from the read above, so {} is a change.
  Birdie::UDID = {};  // which also forgets the short one
  EXPECT_EQ(DeviceSpy::UDID(), Device::Id());
  // The identifier fallen back on is also written down, so that later runs find the same one.
  EXPECT_EQ(Preferences::GetText("VENDOR_UDID"), Device::Id());
  const std::string installation = DeviceSpy::FallbackID();
  EXPECT_EQ(installation.size(), 32);
  DeviceSpy::Reset();
  EXPECT_NE(DeviceSpy::FallbackID(), installation);
}

TEST_F(DeviceSpyTest, TellsOfChangesOnce) {
  struct Listener : engine::Object {
    void OnCheep(std::string_view name, const Birdie::Value& value) {
      story += std::string(name) + "=";
      // Only texts are written out. A forgotten fact comes as std::monostate, for which get_if
      // gives null, so nothing follows its "=".
      if (const auto* text = std::get_if<std::string>(&value)) story += *text;
      story += " ";
    }
    std::string story;
  } listener;
  Birdie::Carrier = "before anybody listens";
  Birdie::OnCheepCheep() += Birdie::PropertyAction::To<&Listener::OnCheep>(&listener);
  Birdie::Carrier = "Red";
  // Equal to what is known, so the assignment returns before it tells anybody.
  Birdie::Carrier = "Red";
  // An empty text is still a value and differs from "Red", so it is told, and is then read back
  // instead of being looked for anew.
  Birdie::Carrier = "";
  EXPECT_EQ(DeviceSpy::Carrier(), "");
  // The exchange empties the story, so that the next check sees only what Reset() tells.
  EXPECT_EQ(std::exchange(listener.story, ""), "Carrier=Red Carrier= ");
  DeviceSpy::Reset();
  EXPECT_EQ(
      listener.story,
      "ABI= AspectRatio= Brand= Browser= Carrier= CountryISOString= DPI= FallbackID= GLVersion= IDFA= IDFV= "
      "IsAndroidGO= IsBlueStacks= IsT1Graphics= IsTablet= IsTrackingLimited= LanguageISOString= "
      "LowRAMThreshold= Model= OSVersion= ScreenRefreshHz= TimezoneOffset= TotalRAM= UDID= ");
}

TEST_F(DeviceSpyTest, GuessesMemoryOnceThePhoneHasRefusedToTell) {
  // The engine counts in units of 1048576 bytes and DeviceSpy in millions, hence the factor.
  EXPECT_NEAR(DeviceSpy::TotalRAM(), Device::Current().memorySize * 1.048576, 1);
  EXPECT_GT(DeviceSpy::AvailableRAM(), 0);
  // The total found above would otherwise be kept, and the guess never made.
  StartAnew();
  platform::AndroidBridge::Remove("android.app.ActivityManager$MemoryInfo");
  Device::Current().memorySize = 3000;
  // The guess takes the engine's number as it stands, without the factor. The threshold is then
  // half of it, and what is available is the total less what the program takes up.
  EXPECT_EQ(DeviceSpy::TotalRAM(), 3000);
  EXPECT_EQ(DeviceSpy::LowRAMThreshold(), 1500);
  EXPECT_EQ(DeviceSpy::AvailableRAM(), 3000 - DeviceSpy::CurrentRAM());
  EXPECT_FALSE(DeviceSpy::IsRAMLow());
  // Several getters have needed the missing class by now, but its absence is logged once.
  EXPECT_EQ(log.Lines().size(), 1) << log.Text();
}

TEST_F(DeviceSpyTest, SpeaksTheLanguageOfThePhone) {
  // The region is dropped and the language put in capitals, whether it has two letters or three.
  // Of these cases only zh-TW keeps its region.
  const std::pair<const char*, const char*> cases[] = {
      {"pt-BR", "PT"}, {"fi-FI", "FI"}, {"fil-PH", "FIL"}, {"zh-TW", "ZH-TW"}, {"sw-KE", "SW"}};
  for (const auto& [locale, code] : cases) {
    Device::Current().locale = locale;
    Birdie::LanguageISOString = {};
    platform::AndroidBridge::Define("java.util.Locale");
    EXPECT_EQ(DeviceSpy::LanguageISOString(), code);
    StartAnew();
  }
  // 5.75 hours are 5 hours and 45 minutes, written as sign, two digits of hours and two of
  // minutes.
  clock.SetOffset(engine::TimeSpan::FromHours(5.75));
  EXPECT_EQ(DeviceSpy::TimezoneISOString(), "+0545");
}

TEST_F(DeviceSpyTest, KnowsASlowFrame) {
  Display& display = Display::Current();
  // At 60 frames a second a frame should take 16.7 ms, and one and a half times that is 25 ms: 26
  // ms is slow, 25 ms is not yet.
  EXPECT_TRUE(DeviceSpy::IsSlowFrame(0.026f));
  EXPECT_FALSE(DeviceSpy::IsSlowFrame(0.025f));
  EXPECT_NEAR(DeviceSpy::NormalizeFPS(29.99999f), 0.5f, 0.001f);
  // The new target counts at once, with nothing forgotten first. A frame may now take 33.3 ms, so
  // the limit moves to 50 ms.
  display.targetFrameRate = 30;
  EXPECT_FALSE(DeviceSpy::IsSlowFrame(0.026f));
  EXPECT_TRUE(DeviceSpy::IsSlowFrame(0.051f));
  // 29.99999 / 30 falls just short of 1 even as a float, so this exact comparison holds only
  // because a rate so close to full is taken as full.
  EXPECT_EQ(DeviceSpy::NormalizeFPS(29.99999f), 1);
  display.refreshRate = 24;
  EXPECT_EQ(DeviceSpy::ScreenRefreshHz(), 30);
}

TEST_F(DeviceSpyTest, TellsEverythingAsJson) {
  Display::Current().version = "OpenGL ES 3.2 Vendor 0502.0";
  const auto facts = JsonAuthority::ReadDictionary(DeviceSpy::ToJson());
  ASSERT_TRUE(facts);
  EXPECT_EQ(facts->size(), 31);
  // Only the version itself is kept; the vendor's words after it are cut off.
  EXPECT_EQ(*facts->Find("GLVersion"), "OpenGL ES 3.2");
  EXPECT_GT(DeviceSpy::OSVersion().Major(), 1) << Device::Current().operatingSystem;
  EXPECT_EQ(*facts->Find("Is64Bit"), true);
  EXPECT_EQ(*facts->Find("IDFA"), "");
  EXPECT_EQ(*facts->Find("IsTrackingLimited"), true);
  EXPECT_EQ(*facts->Find("Browser"), "browser");
  EXPECT_EQ(log.Text(), "");
}

// ---- rules that weigh what is known

TEST_F(DeviceSpyTest, DimensionsAreReadByName) {
  float number = 0;
  std::string text;
  clock.SetOffset(engine::TimeSpan::FromHours(-8));
  // True means that the dimension is a number, here the offset in hours. False leaves the answer
  // in the text, which is empty when nothing is known.
  EXPECT_TRUE(DeviceDimensions::TryQueryValue(DeviceDimension::Timezone, number, text));
  EXPECT_EQ(number, -8);
  EXPECT_FALSE(DeviceDimensions::TryQueryValue(DeviceDimension::Is64Bit, number, text));
  EXPECT_EQ(text, "True");
  EXPECT_FALSE(DeviceDimensions::TryQueryValue(DeviceDimension::TotalDisk, number, text));
  EXPECT_EQ(text, "");
  // Names are matched without regard to case, and the dimension's number written as text is taken
  // too.
  EXPECT_EQ(DeviceDimensions::TryParse("devicemodel"), DeviceDimension::DeviceModel);
  EXPECT_EQ(DeviceDimensions::TryParse("4096"), DeviceDimension::DeviceModel);
  EXPECT_FALSE(DeviceDimensions::TryParse("Screen"));
}

TEST_F(DeviceSpyTest, DeciderAddsUpWeights) {
  Birdie::TotalRAM = 2000.0f;
  Birdie::Brand = "Google";
  // 2000 lies halfway between 1000 and 3000, which gives 0.5. The brand matches one of the keys
  // parted by "|", with the spaces around it ignored, and gives 0.25. The rows with an unknown
  // name and with a weight that is no number add nothing, so the sum is 0.75.
  DeviceDecider decider({.Rows = {{"TotalRAM", "1000", "0"},
                                  {"TotalRAM", "3000", "1"},
                                  {"devicebrand", "samsung | Google ", "0.25"},
                                  {"Memory", "1", "9"},
                                  {"Model", "x", "much"}}});
  float sum = 0;
  EXPECT_FALSE(decider.Decide(sum));
  EXPECT_FLOAT_EQ(sum, 0.75f);
  // Another 0.25 for the same brand lifts the sum from 0.75 to 1, which is enough for a yes.
  decider.Add(DeviceFactor(DeviceDimension::DeviceBrand).Key("Google", 0.25f));
  EXPECT_TRUE(decider.Decide(sum));
  EXPECT_TRUE(decider.DecideShort());
  EXPECT_EQ(decider.FactorCount(), 2);
  EXPECT_EQ(decider.ContinuousCount(), 1);
  decider.Disable();
  EXPECT_FALSE(decider.Decide(sum));
  // While disabled the decider gives the answer it was told to give and weighs nothing, so the sum
  // is 0.
  decider.Disable(true);
  EXPECT_TRUE(decider.Decide(sum));
  EXPECT_EQ(sum, 0);
  // Rows of which none can be used make Load() fail.
  EXPECT_FALSE(decider.Load({.Rows = {{"Memory", "1", "1"}}}));
}

TEST_F(DeviceSpyTest, ScreensAreComparedWhicheverWayTheyAreHeld) {
  Birdie::AspectRatio = 16 / 9.0f;
  for (const char* key : {"9:16", "16:9"}) {
    // The ratio is about 1.78. Were "9:16" read as 0.56, the value would lie between the keys 1
    // and 3, which both weigh 0, and the result would not be 1.
    EXPECT_EQ(DeviceFactor(DeviceDimension::AspectRatio).Key(1, 0).Key(key, 1).Key(3, 0).Evaluate(), 1);
  }
}

}  // namespace
}  // namespace core
