#pragma once

#include <optional>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/rankings/LeaderboardData.h"

namespace game {

// What all rows of rankings show: a player's rank, name and hat.
class RankingRow : public engine::Component {
 public:
  engine::Ref<engine::Label> playerRank;
  engine::Ref<engine::Label> playerName;
  engine::Ref<engine::Label> playerScore;
  engine::Ref<engine::Image> playerIcon;
  engine::Ref<engine::Widget> rankColorArea;
  std::vector<engine::Color> rankColors;  // of the first ranks, and of all others
  engine::Ref<engine::Widget> bg;
  engine::Color playerBcColor{1, 1, 1, 1};
  engine::Color otherBcColor{1, 1, 1, 1};

  static engine::FieldList<RankingRow> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&RankingRow::ChangePlayerName>(); }

  virtual void UpdateItemData(const LeaderboardData& data);
  // Lets the player choose another one, on his own row.
  void ChangePlayerName();

  void OnCreated() override;

 protected:
  std::optional<bool> isPlayer;  // unknown until it is filled

 private:
  void ShowPlayerName();
};

// A row of the stores' ranking.
class LeaderboardCell : public RankingRow {
 public:
  engine::Color labelColor{0.486f, 0.322f, 0.149f, 1};
  engine::Color otherLabelColor{0.29f, 0.23f, 0.27f, 1};

  static engine::FieldList<LeaderboardCell> Fields();

  void UpdateItemData(const LeaderboardData& data) override;
};

}  // namespace game
