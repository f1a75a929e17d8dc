#include "game/gacha/GachaBoxSkipPopup.h"

#include "game/ads/AdsManager.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<GachaBoxSkipPopup> registeredGachaBoxSkipPopup;

const GachaBox kBox(GachaBoxType::VideoBox);

}  // namespace

engine::FieldList<GachaBoxSkipPopup> GachaBoxSkipPopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&GachaBoxSkipPopup::contentText, &GachaBoxSkipPopup::remainTimeText,
                        &GachaBoxSkipPopup::remainCountText, &GachaBoxSkipPopup::rvButton,
                        &GachaBoxSkipPopup::gemButton>();
}
engine::HandlerList GachaBoxSkipPopup::Handlers() {
  return BasePopup::Handlers() +
         engine::Handlers<&GachaBoxSkipPopup::OnClickRvSkipBtn, &GachaBoxSkipPopup::OnClickRvSkipByGemBtn>();
}

void GachaBoxSkipPopup::OnStart() {
  const VideoBoxConfig& box = VideoBoxConfig::Instance();
  const bool hasTicket = Wallet::Of(CurrencyType::RvTicket).Has(1);
  Wording::Put(*contentText, hasTicket ? "SKIP_GACHABOX_TIMER_Ticket" : "SKIP_GACHABOX_TIMER_Video");
  remainCountText->Text = engine::Format("{0}/{1}", box.RemainCount(), box.RvSkipLimitPerDay());
  rvButton->Interactable = hasTicket || AdsManager::Instance().IsRewardedVideoAvailable();
  gemButton->SetPrice(kBox.Price());
  StartTask(Watch());
}

engine::FrameTask GachaBoxSkipPopup::Watch() {
  if (!EnableFeatureTable::EnableRotatingStoreSystem()) co_return;
  for (;; co_await engine::RealSeconds(1)) {
    TimeLeft::Put(*remainTimeText, VideoBoxConfig::Instance().RemainTime());
  }
}

void GachaBoxSkipPopup::OnClickRvSkipBtn() {
  OnClickCloseButton();
  kBox.Open(GachaBox::Payment::Video);
}

void GachaBoxSkipPopup::OnClickRvSkipByGemBtn() {
  OnClickCloseButton();
  kBox.Open(GachaBox::Payment::Gems);
}

}  // namespace game
