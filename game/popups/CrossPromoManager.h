#pragma once

#include <string>
#include <vector>

#include "engine/picture/Model.h"
#include "game/stage/MonoInstance.h"

namespace game {

// A sign in the store for another game of the maker that the player doesn't have yet. Each sign shows the
// next one.
class CrossPromoManager : public MonoInstance<CrossPromoManager> {
 public:
  std::vector<engine::ModelName> promoSpriteRefs;  // a picture for each game, in the order of their table
  engine::Ref<engine::Model> promoSpriteRenderer;
  engine::Ref<engine::SceneObject> crossPromoPlot;  // where the player stands to learn more

  static engine::FieldList<CrossPromoManager> Fields();

  // Finds out, once a run, which of them the player has.
  static void InitCrossPromo();
  static bool HasPromoableData();

  // Asks the player whether he wants to see the game's page.
  void OnTriggerDecisionPopup();
  void GoStorepage();
  void SetPlotPosition(const glm::vec3& position);

  void OnCreated() override;
  void OnStart() override;
};

}  // namespace game
