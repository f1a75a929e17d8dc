#pragma once

#include "game/liveevents/LiveEventManager.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// A popup that an event brings along. It doesn't come from the PopupPool; LiveEventManager shows it.
class LiveEventBasePopup : public BaseFunctionPopup {
 public:
  std::string eventName;
  LiveEventPopupType liveEventPopupType{};

  static auto Fields() {
    return BaseFunctionPopup::Fields() +
           engine::Fields<&LiveEventBasePopup::eventName, &LiveEventBasePopup::liveEventPopupType>();
  }
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() + engine::Handlers<&LiveEventBasePopup::OnInfoButtonClick>();
  }

  // How the event is played.
  void OnInfoButtonClick();
  void ReturnPopupToPool() override;
  // "EventShop"
  std::string Name() const override;

 protected:
  std::string LogName() const override;
};

}  // namespace game
