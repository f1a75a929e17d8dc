/*
 * Tests the spreading alone, without views or a scene: bubbles are laid over each other or over
 * taken regions, and afterwards they must be apart and still near where they began.
 */
#include <gtest/gtest.h>

#include <glm/glm.hpp>

#include "game/store/people/BubbleSpacing.h"

namespace game {
namespace {

TEST(BubbleSpacing, EightInAQueueCanAllBeReadAndStayNearWhomTheyBelongTo) {
  std::vector<BubbleSpacing::Bubble> bubbles;
  // Each lies 38 aside and 47 below the one before, so neighbours cover each other by 106 and 23.
  for (int i = 0; i < 8; ++i) bubbles.push_back({glm::vec2(-38, -47) * static_cast<float>(i), {144, 70}});
  const auto homes = bubbles;
  BubbleSpacing::Spread(bubbles);
  for (size_t i = 0; i < bubbles.size(); ++i) {
    EXPECT_LT(glm::distance(bubbles[i].place, homes[i].place), 90) << i;
    for (size_t j = 0; j < i; ++j) {
      // Negative on both axes means an overlap; less than 4 is let pass.
      const glm::vec2 room = glm::abs(bubbles[i].place - bubbles[j].place) - bubbles[i].size;
      EXPECT_GT(std::max(room.x, room.y), -4) << i << " and " << j;
    }
  }
}

TEST(BubbleSpacing, BubblesMakeWayForThePlayersFaceAndArrowWithoutHidingTheirCustomers) {
  const engine::Region face{{-50, -50}, {50, 50}};
  const engine::Region arrow{{-200, -40}, {-100, 60}};
  // From the far side of the arrow, across the face, to the right of it. The second bubble
  // overlaps the first, so both rules work at once.
  for (const float x : {-260, -150, -75, 0, 40, 90}) {
    std::vector<BubbleSpacing::Bubble> bubbles{{{x, 10}, {120, 70}}, {{x + 20, 40}, {120, 70}}};
    const auto homes = bubbles;
    BubbleSpacing::Spread(bubbles, {face, arrow});
    for (size_t i = 0; i < bubbles.size(); ++i) {
      const glm::vec2 half = bubbles[i].size / 2.0f;
      const engine::Region bubble{bubbles[i].place - half, bubbles[i].place + half};
      EXPECT_FALSE(bubble.Overlaps(face)) << x << " and " << i;
      EXPECT_FALSE(bubble.Overlaps(arrow)) << x << " and " << i;
      EXPECT_LT(glm::distance(bubbles[i].place, homes[i].place), 200) << x << " and " << i;
    }
  }
}

}  // namespace
}  // namespace game
