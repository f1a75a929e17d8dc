#pragma once

#include <optional>
#include <string>

#include "engine/ui/Label.h"
#include "framework/SaveData.h"

namespace game {

// What a player can tell a save by.
struct SaveSummary {
  std::optional<engine::DateTime> time;
  int money = 0;
  int gems = 0;
  int tickets = 0;
  int stores = 1;
  int skins = 1;
  int nodes = 1;

  static SaveSummary Of(const framework::SaveData& save, std::optional<engine::DateTime> time);
};

// One of the saves that the player may choose from. What it has more of than the other stands out.
class SaveCard : public engine::Component {
 public:
  engine::Ref<engine::Label> timeText;
  engine::Ref<engine::Label> cashText;
  engine::Ref<engine::Label> gemText;
  engine::Ref<engine::Label> ticketText;
  engine::Ref<engine::Label> storesText;
  engine::Ref<engine::Label> skinsText;
  engine::Ref<engine::Label> nodesText;
  engine::Ref<engine::SceneObject> crown;  // for the one that is further on the whole

  static engine::FieldList<SaveCard> Fields();

  void Show(const SaveSummary& save, const SaveSummary& other);
};

}  // namespace game
