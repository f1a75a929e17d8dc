#pragma once

#include "engine/ui/Label.h"
#include "game/popups/BasePopup.h"
#include "game/terms/DecisionType.h"

namespace game {

// Asks the player something that he answers with yes or no.
class DecisionPopup : public BasePopup {
 public:
  engine::Ref<engine::Label> messageText;

  static auto Fields() { return BasePopup::Fields() + engine::Fields<&DecisionPopup::messageText>(); }
  static engine::HandlerList Handlers() {
    return BasePopup::Handlers() +
           engine::Handlers<&DecisionPopup::OnMainButtonClicked, &DecisionPopup::OnSubButtonClicked>();
  }

  void Open(const std::string& message, DecisionType type, engine::Callback<> onClose);
  void OnMainButtonClicked();
  void OnSubButtonClicked();
  void OnClickCloseButton() override;

 protected:
  void SetPopupType() override;

 private:
  // False when it has been decided already.
  bool Decide(const std::string& choice);
  void Log(const std::string& state, const std::string& choice) const;

  DecisionType decisionType{};
  bool isDecided_ = false;
};

}  // namespace game
