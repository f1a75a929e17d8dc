#include "game/automation/AutoPlayPopups.h"

#include "game/automation/AutoPlaySetting.h"
#include "game/automation/AutoPlayUpgrades.h"
#include "game/popups/BasePopup.h"
#include "game/save/Collections.h"

namespace game {
namespace {

constexpr double kAnswerTime = 0.5;
constexpr double kPatience = 20;  // with a popup that somebody else should answer
constexpr double kBetweenPopups = 2;

}  // namespace

engine::FrameTask AutoPlayPopups::DealingPopup() {
  while (true) {
    co_await engine::Until([] { return BasePopup::LastOpened() != nullptr; });
    const engine::Ref<BasePopup> popup = BasePopup::LastOpened();
    if (popup->GetPopupType() == PopUpType::Upgrade) {
      co_await upgrades_.BuyUpgrades();
      co_await engine::Until([&popup] { return popup.Get() != BasePopup::LastOpened(); });
      continue;
    }
    const bool isMine = Contains(AutoPlaySetting::Instance().AutoClosePopupTypes, popup->GetPopupType());
    co_await engine::RealSeconds(isMine ? kAnswerTime : kPatience);
    if (popup && popup.Get() == BasePopup::LastOpened()) popup->OnClickCloseButton();
    co_await engine::RealSeconds(kBetweenPopups);
  }
}

}  // namespace game
