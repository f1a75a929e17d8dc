/*
 * Lets the player choose how to pay for a video box that isn't free. OnStart sets the texts and
 * listens to the button group, Watch keeps the timer moving, and the chosen payment goes to
 * GachaBox.
 */
#include "game/gacha/GachaBoxSkipPopup.h"

#include "game/gacha/VideoBoxConfig.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<GachaBoxSkipPopup> registeredGachaBoxSkipPopup;

}  // namespace

engine::FieldList<GachaBoxSkipPopup> GachaBoxSkipPopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&GachaBoxSkipPopup::contentText, &GachaBoxSkipPopup::remainTimeText,
                        &GachaBoxSkipPopup::progressBar, &GachaBoxSkipPopup::remainCountText,
                        &GachaBoxSkipPopup::rvButtonGroup>();
}

void GachaBoxSkipPopup::OnStart() {
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  const bool hasTicket = Wallet::Of(CurrencyType::RvTicket).Has(1);
  // Chosen once, when the popup starts, as is the count below; just the timer is kept up to date.
  Wording::Put(*contentText, hasTicket ? "SKIP_GACHABOX_TIMER_Ticket" : "SKIP_GACHABOX_TIMER_Video");
  Wording::Put(*remainCountText, "LeftToday", box.RemainCount());
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&GachaBoxSkipPopup::Open>(this);
  StartTask(Watch());
}

engine::FrameTask GachaBoxSkipPopup::Watch() {
  const bool isTimed = EnableFeatureTable::EnableRotatingStoreSystem();
  progressBar->Owner().Parent()->SetActive(isTimed);
  // Without the rotating store there is no timer to show, so its parent object stays hidden and
  // the task ends.
  if (!isTimed) co_return;
  for (;; co_await engine::RealSeconds(1)) {
    TimeLeft::Put(*remainTimeText, VideoBoxConfig::Instance().RemainTime());
    progressBar->Value = VideoBoxConfig::Instance().CoolDownProgress();
  }
}

void GachaBoxSkipPopup::Open(RvPayment payment) {
  // The popup closes whatever comes of it: GachaBox::Open may still refuse, for instance when no
  // draws are left today.
  OnClickCloseButton();
  GachaBox(GachaBoxType::VideoBox).Open(payment);
}

}  // namespace game
