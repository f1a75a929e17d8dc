#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

struct OnServerConnectionChangedEvent;

// Tells of the page where players meet, and opens it in the browser. A page that came with the game is there
// without a network, too.
class CommunityPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Label> message;
  engine::Ref<engine::Button> openButton;

  static engine::FieldList<CommunityPopup> Fields();
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() + engine::Handlers<&CommunityPopup::OnClickOpen>();
  }

  void OnClickOpen();

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  std::string LogName() const override { return "community"; }

 private:
  void OnConnectionChanged(OnServerConnectionChangedEvent& event);
  void ShowPage(bool isThere);

  std::string url_;
};

}  // namespace game
