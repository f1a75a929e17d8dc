#include <gtest/gtest.h>

#include <glm/glm.hpp>

#include "game/store/people/BubbleSpacing.h"

namespace game {
namespace {

TEST(BubbleSpacing, EightInAQueueCanAllBeReadAndStayNearWhomTheyBelongTo) {
  std::vector<BubbleSpacing::Bubble> bubbles;
  for (int i = 0; i < 8; ++i) bubbles.push_back({glm::vec2(-38, -47) * static_cast<float>(i), {144, 70}});
  const auto homes = bubbles;
  BubbleSpacing::Spread(bubbles);
  for (size_t i = 0; i < bubbles.size(); ++i) {
    EXPECT_LT(glm::distance(bubbles[i].place, homes[i].place), 90) << i;
    for (size_t j = 0; j < i; ++j) {
      const glm::vec2 room = glm::abs(bubbles[i].place - bubbles[j].place) - bubbles[i].size;
      EXPECT_GT(std::max(room.x, room.y), -4) << i << " and " << j;
    }
  }
}

}  // namespace
}  // namespace game
