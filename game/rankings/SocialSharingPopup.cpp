/*
 * Dresses the player's figure, waits until it is ready, poses it and then opens the native share
 * screen over the popup. InitSocailSharing starts this and a frame task carries it on. Two ways
 * lead to the end, the focus that comes back and a time limit, and both go through Close, which
 * acts once per sharing. The banner is hidden for as long as the popup shows, so Close has to
 * bring it back.
 */
#include "game/rankings/SocialSharingPopup.h"

#include "engine/base/Text.h"
#include "engine/scene/Steering.h"
#include "game/ads/AdsManager.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardScoreStringGenerator.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/StateProperties.h"
#include "game/services/ShareHelper.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wardrobe/WardrobePlayerUi.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;
using Texts = LocalizationHelperBase;

const engine::Registered<SocialSharingPopup> registeredSocialSharingPopup;

// In seconds: after this the sharing goes on even if the figure isn't dressed yet.
constexpr double kLongestDressing = 5;
constexpr double kSecondsToPose = 2;
constexpr double kSecondsToShare = 10;

std::string NameOf(LeaderboardType period) {
  switch (period) {
    case LeaderboardType::Daily: return Texts::GetText("DailyRank");
    case LeaderboardType::Weekly: return Texts::GetText("WeeklyRank");
    case LeaderboardType::AllTime: return Texts::GetText("AllTimeRank");
  }
  // Reached just by a number that is none of the periods; the label then has no name before the
  // colon.
  return "";
}

}  // namespace

engine::FieldList<SocialSharingPopup> SocialSharingPopup::Fields() {
  using Popup = SocialSharingPopup;
  return BaseFunctionPopup::Fields() + engine::Fields<&Popup::playerSroceText, &Popup::playerRankText,
                                                      &Popup::playerNameText, &Popup::wardrobePlayerUi>();
}

void SocialSharingPopup::InitSocailSharing(LeaderboardType leaderboardType,
                                           const LeaderboardData& leaderboardData) {
  ShowPopUp({}, {});
  AdsManager::Instance().HideBanner();
  playerLeaderboardData = leaderboardData;
  SetPLayerInfoText(leaderboardType);
  wardrobePlayerUi->InitPlayer(Saved::SelectedHatId(), Saved::SelectedOutfitId(),
                               {this, [this] {
                                  // The pose comes before the flag, since the flag lets the
                                  // waiting task go on to the share screen.
                                  wardrobePlayerUi->ChangePose(true);
                                  isDressed_ = true;
                                }});
  StartTask(waitShareScreenFrameTask, ShareScreenAfterImageIsLoaded());
}

void SocialSharingPopup::SetPLayerInfoText(LeaderboardType leaderboardType) {
  using ScoreText = LeaderboardScoreStringGenerator;
  playerNameText->Text = Saved::PlayerName();
  // The label shows the score per hour, while the shared message takes the score as it stands in
  // the row.
  playerSroceText->Text = engine::Format("{0:N0}/h", ScoreText::PerHour(playerLeaderboardData.score));
  playerRankText->Text =
      NameOf(leaderboardType) + ": " + ScoreText::GenerateRankString(playerLeaderboardData.rank);
}

engine::FrameTask SocialSharingPopup::ShareScreenAfterImageIsLoaded() {
  const double latest = engine::Time::Now() + kLongestDressing;
  co_await engine::Until([this, latest] { return isDressed_ || engine::Time::Now() > latest; });
  co_await engine::Seconds(kSecondsToPose);
  // Close does nothing without this, so it has to be set before either way of closing can be
  // taken.
  m_bIsWaitingForShareReturn = true;
  ShareHelper::Instance().ShowShareScreen(
      Texts::FormatText("SocialShare_Message", playerLeaderboardData.score, Texts::GetText("AppName")),
      [self = engine::Ref(this)] {
        if (self) self->m_bIsNativeSharingFuncShowed = true;
      });
  // The way out when the focus never comes back, or the share screen never reports that it was
  // shown.
  co_await engine::Seconds(kSecondsToShare);
  Close();
}

void SocialSharingPopup::OnFocus(bool hasFocus) {
  // Focus that comes before the share screen was shown is no return from it.
  if (hasFocus && m_bIsNativeSharingFuncShowed) Close();
}

void SocialSharingPopup::Close() {
  // Taking the flag away lets the first caller through and stops a second one, so the popup isn't
  // hidden twice.
  if (!std::exchange(m_bIsWaitingForShareReturn, false)) return;
  CheckIfCloseLastPopup();
  AdsManager::Instance().TryShowBanner();
  HideAndReturn();
}

void SocialSharingPopup::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  // The popup may be hidden by others too. Without this the task would go on and open the share
  // screen for a popup that nobody sees.
  m_bIsWaitingForShareReturn = m_bIsNativeSharingFuncShowed = false;
  StopTask(waitShareScreenFrameTask);
}

void UIManager::OpenSocialSharingPopup(LeaderboardType type, const LeaderboardData& data) {
  if (!engine::ISteered::Current()) return;  // whose picture it shows
  BasePopup::StampClickOpenTime();
  // The row is copied into the function, so it need not outlast this call.
  Fetch<SocialSharingPopup>(
      PopUpType::SocialSharing, {}, [=](SocialSharingPopup& popup) { popup.InitSocailSharing(type, data); },
      &canvas->Owner());
}

}  // namespace game
