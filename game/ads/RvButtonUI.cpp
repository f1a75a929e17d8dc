#include "game/ads/RvButtonUI.h"

#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvButtonUI> registeredRvButtonUI;

constexpr double kCheckSeconds = 1;

bool HasTicket() {
  return SaveDataManager::Instance().CurrentRvTicket() > 0;
}

void Show(const engine::Ref<engine::SceneObject>& icon, bool isShown) {
  if (icon) icon->SetActive(isShown);
}

}  // namespace

engine::FieldList<RvButtonUI> RvButtonUI::Fields() {
  return engine::Fields<&RvButtonUI::targetButton, &RvButtonUI::rvIconObj, &RvButtonUI::rvTicketIconObj,
                        &RvButtonUI::gemIconObj, &RvButtonUI::rvText, &RvButtonUI::isCheckAudio>();
}

void RvButtonUI::OnStart() {
  EventCenter::RegisterEvent<NoAdsEvent, &RvButtonUI::OnNoAds>(this);
  EventCenter::RegisterEvent<OnSwitchPaymentMethod, &RvButtonUI::OnPaymentChanged>(this);
}

void RvButtonUI::OnEnabled() {
  CheckIfChangeRvTicketIcon();
  Refresh();
  StartTask(CheckAvailable());
}

void RvButtonUI::SetInteractable(bool interactable) {
  isInteractable = interactable;
  Refresh();
}

// Tickets have a button of their own beside it.
bool RvButtonUI::IsForVideosOnly() const {
  return kind_ == VideoButton::AmongOthers && EnableFeatureTable::EnableRvOrSkipitOpportunities();
}

void RvButtonUI::Refresh() {
  if (!IsNullOrInActive()) SetButtonInteractable(isInteractable && (!isEnable || CanBePaid()));
}

bool RvButtonUI::CanBePaid() const {
  if (HasTicket() && !IsForVideosOnly()) return true;
  const AdsManager& ads = AdsManager::Instance();
  const bool isVideoThere =
      isCheckAudio ? ads.IsRewardAdWithAudioAvailable() : ads.IsRewardedVideoAvailable();
  return !ads.RvToggleOffOrLED() && isVideoThere && engine::IsOnline();
}

// Nobody says when a video has been loaded, or the network is gone.
engine::FrameTask RvButtonUI::CheckAvailable() {
  for (;;) {
    co_await engine::Seconds(kCheckSeconds);
    Refresh();
  }
}

void RvButtonUI::SetEnable(bool isEnabled, bool keepRvIcon) {
  isEnable = isEnabled;
  Show(rvIconObj, isEnabled || (IsForVideosOnly() && keepRvIcon));
  if (isEnabled) {
    CheckIfChangeRvTicketIcon();
  } else {
    Show(rvTicketIconObj, false);
  }
  Refresh();
}

void RvButtonUI::CheckIfChangeRvTicketIcon() {
  if (!isEnable || IsForVideosOnly()) return;
  const bool isTicket = HasTicket() || AdsManager::Instance().RvToggleOffOrLED();
  Show(gemIconObj, false);
  Show(rvTicketIconObj, isTicket);
  Show(rvIconObj, !isTicket);
  if (rvText) Wording::Put(*rvText, isTicket ? "Upgrade_Use" : "Upgrade_Free");
}

}  // namespace game
