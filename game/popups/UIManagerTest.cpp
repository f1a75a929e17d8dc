#include "game/popups/UIManager.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"

namespace game {
namespace {

TEST(UIManagerTest, TakesNoColourFromATextThatIsNone) {
  const engine::LogCapture log;
  EXPECT_EQ(UIManager::ParseColor("0.5,0.25,1"), (engine::Color{0.5f, 0.25f, 1, 1}));
  for (const auto* text : {"", "nobody", "1,2", "0,0,x"}) {
    EXPECT_EQ(UIManager::ParseColor(text), (engine::Color{0, 0, 0, 0})) << text;
  }
}

}  // namespace
}  // namespace game
