/*
 * Closes the settings and waits until they are gone before it shares a picture or begins a
 * recording. The wait runs as a task of the UIManager, not of the popup, which is closing
 * meanwhile. A recording that can't begin and a share reported as not completed both end in the
 * same alert.
 */
#include "game/hud/Sharing.h"

#include "framework/AlertViewHelper.h"
#include "framework/EventCenter.h"
#include "game/hud/RecordingSign.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/services/ShareHelper.h"
#include "game/services/ShareReceivers.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using Share = void (*)();

engine::FrameTask ShareOnceAlone(Share share) {
  co_await BasePopup::UntilClosed(PopUpType::Settings);
  share();
}

void CloseSettingsAnd(Share share) {
  BasePopup::CloseLastPopup();
  // The share is a plain function pointer without captures, so it holds nothing that belongs to
  // the closed popup.
  if (UIManager* interface = UIManager::Instance()) interface->StartTask(ShareOnceAlone(share));
}

template <class Event>
void Hear(Event& event) {
  if (!event.completed) Sharing::TellOfFailure();
}
const framework::Hears<ShareScreenEvent, &Hear<ShareScreenEvent>> hearsOfPictures;
const framework::Hears<ShareVideoEvent, &Hear<ShareVideoEvent>> hearsOfVideos;

}  // namespace

void Sharing::SharePicture() {
  CloseSettingsAnd(
      [] { ShareHelper::Instance().ShowShareScreen(LocalizationHelperBase::GetText("ShareMessage")); });
}

void Sharing::RecordVideo() {
  CloseSettingsAnd([] {
    RecordingSign* sign = RecordingSign::Instance();
    if (!sign || !sign->Begin()) TellOfFailure();
  });
}

void Sharing::TellOfFailure() {
  framework::AlertViewHelper::Instance().ShowAlertView(LocalizationHelperBase::GetText("AppName"),
                                                       LocalizationHelperBase::GetText("NotOnThisDevice"),
                                                       LocalizationHelperBase::GetText("Ok"));
}

}  // namespace game
