/*
 * Compares the calls that reach a scripted vibration plugin with those each effect should cause,
 * on a device that can vibrate and on one that can't.
 */
#include "framework/FrameworkTest.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/VibrationHelper.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

class VibrationHelperTest : public framework::FrameworkTest {
 protected:
  static void GiveVibrator() {
    platform::AndroidBridge::Define("com.brimvel.corvex.vibration.VibrationPlugin")
        .On("hasVibrator", [] { return true; })
        .On("createOneShot", [](int64_t, int) {})
        .On("createWaveform", [](const engine::Value&, const engine::Value&, const engine::Value&) {});
  }
};

TEST_F(VibrationHelperTest, EachEffectFeelsDifferent) {
  // Must come before the helper is initialised, which is when it asks for the vibrator.
  GiveVibrator();
  Start();
  const auto& helper = VibrationHelper::Instance();
  platform::AndroidRecord calls;
  helper.Medium();
  helper.Failure();
  // This call and the next are refused: they leave a log entry but no line among the calls.
  helper.AndroidVibrate(40, 0);
  helper.AndroidVibrate({1, 2, 3, 4}, {1, 2, 3}, -1);
  EXPECT_EQ(calls.Take(),
            "VibrationPlugin.createOneShot(40, 120)\n"
            "VibrationPlugin.createWaveform([0,40,20,40,20,80,20,20], [0,120,0,120,0,255,0,40], -1)\n");
  EXPECT_NE(TakeLog().find("timings.Length=4,amplitudes.Length=3"), std::string::npos);

  PlayerPrefsProperties::EnableVibrate.Set(false);
  helper.Medium();
  // Take has emptied the record above, so only calls made since then would show.
  EXPECT_EQ(calls.Take(), "");
}

TEST_F(VibrationHelperTest, ADeviceThatCantIsNotAsked) {
  // No plugin is defined here, so the helper finds no vibrator.
  Start();
  const auto& helper = VibrationHelper::Instance();
  platform::AndroidRecord calls;
  helper.Heavy();
  helper.VibrateNope();
  EXPECT_EQ(calls.Take(), "");
}

}  // namespace
}  // namespace game
