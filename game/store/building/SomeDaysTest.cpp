/*
 * Lets a faked clock run through six days in steps of twelve hours, and writes down for each step
 * whether the object was there.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/scene/Frame.h"
#include "game/store/building/SomeDays.h"

namespace game {
namespace {

TEST(SomeDays, OneInThreeFromMidnightToMidnight) {
  using engine::SceneObject;
  std::string days;
  engine::FakeClock clock;
  for (int halfDay = 0; halfDay < 12; ++halfDay, clock.Advance(12 * 3600)) {
    // The choice is made only in OnStart, so each half day needs a new component and a frame in
    // which it starts.
    SceneObject& weather = SceneObject::Create("Weather");
    SceneObject& rain = SceneObject::Create("Rain");
    weather.Add<SomeDays>([&](SomeDays& choice) { choice.Thing = &rain; });
    engine::Frame::Run(0.1);
    // Two equal letters in a row are the two halves of one day. The expected text is a cycle of 6
    // letters, repeated to 18, so it holds 12 letters from whichever day of the cycle the clock
    // begins.
    days += rain.IsActive() ? 'R' : '-';
    engine::Frame::End();
  }
  // The clock begins at noon.
  EXPECT_NE(std::string("RR----RR----RR----").find(days), std::string::npos) << days;
}

}  // namespace
}  // namespace game
