#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "game/rankings/LeaderboardData.h"

namespace game {

class WardrobePlayerUi;

// The first three of a ranking, as they look.
class TopThree : public engine::Component {
 public:
  std::vector<engine::Ref<engine::Label>> topThreePlayerNametag;
  std::vector<engine::Ref<WardrobePlayerUi>> wardrobeUis;

  static engine::FieldList<TopThree> Fields();

  // Places without anybody stay empty. Nothing changes when all of them would.
  void Show(const std::vector<LeaderboardData>& rows);
};

}  // namespace game
