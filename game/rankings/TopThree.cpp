/*
 * Gives the first rows, in the order they come, to the figures and name tags of the scene, and
 * hides the places that are left over.
 */
#include "game/rankings/TopThree.h"

#include "game/wardrobe/WardrobePlayerUi.h"

namespace game {
namespace {

const engine::Registered<TopThree> registeredTopThree;

}  // namespace

engine::FieldList<TopThree> TopThree::Fields() {
  return engine::Fields<&TopThree::topThreePlayerNametag, &TopThree::wardrobeUis>();
}

void TopThree::Show(const std::vector<LeaderboardData>& rows) {
  if (rows.empty()) return;
  for (size_t i = 0; i < wardrobeUis.size(); ++i) {
    const bool isThere = i < rows.size();
    WardrobePlayerUi* player = wardrobeUis[i].Get();
    player->Owner().SetActive(isThere);
    // The tag's parent goes with the figure, not the label alone. Both lists share the index, so
    // there must be a tag for each figure.
    topThreePlayerNametag[i]->Owner().Parent()->SetActive(isThere);
    if (!isThere) continue;
    topThreePlayerNametag[i]->Text = rows[i].playerName;
    player->InitPlayer(rows[i].hatId, rows[i].outfitId, {player, [player] { player->ChangePose(true); }});
  }
}

}  // namespace game
