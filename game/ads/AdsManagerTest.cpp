#include <gtest/gtest.h>

#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "game/ads/AdsManager.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

TEST(AdsManagerTest, KnowsAWeakDevice) {
  const std::tuple<int, const char*, bool> cases[] = {{1600, "OpenGL ES 3.2 Vendor 1", true},
                                                      {1601, "OpenGL ES 3.2 Vendor 1", false},
                                                      {8000, "OpenGL ES 2.0", true}};
  for (const auto& [memory, graphics, isWeak] : cases) {
    engine::Device::Current().memorySize = memory;
    engine::Display::Current().version = graphics;
    AdsManager::Instance().RefreshLEDState();
    EXPECT_EQ(WeakDevice::Is(), isWeak) << memory << graphics;
  }
  engine::ResetStatics();
}

}  // namespace
}  // namespace game
