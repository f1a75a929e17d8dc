#pragma once

#include "engine/ui/Label.h"
#include "game/terms/DecisionType.h"
#include "game/ui/BaseFunctionPopup.h"

namespace game {

// Asks the player something that he answers with yes or no.
class DecisionPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> messageText;

  static auto Fields() { return BaseFunctionPopup::Fields() + engine::Fields<&DecisionPopup::messageText>(); }

  void Open(const std::string& message, DecisionType type, engine::Callback<> onClose);
};

}  // namespace game
