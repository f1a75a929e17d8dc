#include "engine/net/Reachability.h"
#include "framework/GlobalContext.h"
#include "framework/ServerTimeHelper.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

bool IsRewardDue() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  const bool isConnected = engine::GetReachability() != engine::Reachability::None;
  if (!EnableFeatureTable::EnableComebackReward() || !isConnected || !clock.IsServerTimeSynced())
    return false;
  if (Saved::LastReceiveComebackRewardDate() < clock.ServerDateTime().Date()) {
    Saved::ReceivedComebackReward.Set(false);
  }
  return !framework::GlobalContext::IsFirstLaunch() && framework::GlobalContext::IsAppLaunched() &&
         Saved::CurrentTutorialGuide() == TutorialGuideStep::Finished && !Saved::ReceivedComebackReward();
}
engine::FrameTask ShowReward() {
  Saved::LastReceiveComebackRewardDate.Set(framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::ComebackReward);
  co_await BasePopup::UntilClosed(PopUpType::ComebackReward);
}
const Offer rewardAtArrival{OfferMoment::Arrival, 20, &IsRewardDue, &ShowReward};

}  // namespace

}  // namespace game
