#include "game/start/LevelLoader.h"

#include "engine/scene/Scenes.h"
#include "framework/EventCenter.h"
#include "game/ads/AdTimer.h"
#include "game/hud/RedeemCreditManager.h"
#include "game/hud/UIManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/Localytics.h"
#include "game/services/ParlivoPlugin.h"
#include "game/services/PerUserSLED.h"
#include "game/shop/IAPManager.h"
#include "game/stage/SoundManager.h"
#include "game/stage/StartStep.h"
#include "game/start/StartPopups.h"
#include "game/store/building/StoreManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/Events.h"
#include "game/wallet/ValueManager.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LevelLoader> registeredLevelLoader;

void GoOn() {
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

// Whoever isn't there has nothing to show.
template <class Owner, class... Args>
void Ask(Owner* owner, void (Owner::*check)(Args...), const std::type_identity_t<Args>&... args) {
  owner ? (owner->*check)(args...) : GoOn();
}

// Each posts CheckIfShowPopupEvent once it has nothing more to show, but for the last one, which nothing
// follows.
constexpr std::array<void (*)(), 16> kChecks{
    [] { LevelLoader::Instance()->CheckAppUpdate(); },
    [] {
      Ask<IAPManager, const std::string&>(IAPManager::Instance(), &IAPManager::CheckIfGetPreRegCustomize,
                                          "mainmenu");
    },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowComebackRewardPopUp); },
    [] { Ask(StartPopups::Instance(), &StartPopups::OfflinePopupLoginCheck); },
    [] { Ask(ValueManager::Instance(), &ValueManager::CheckIfGetStartUpMoney); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowRollingOfferPopUpAtStart); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowDailySpinPopUpAtStart); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowDailyQuestPopupAtStart); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowUpdatePopupAtStart); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfShowStarterPackPopupAtStart); },
    [] { Ask(StartPopups::Instance(), &StartPopups::CheckIfFirsrTimeShowIdleIncome); },
    [] { LiveEventManager::Instance().CheckIfShowResulPopup(); },
    [] { LiveEventManager::Instance().CheckIfShowWelcomePopup(); },
    [] { LiveEventManager::Instance().CheckIfShowPreRegPopup(); },
    [] { RedeemCreditManager::Instance().CheckRedeem(); },
    [] { AdTimer::CheckIfResumeInterstitialCountDown(); },
};

void OpenSupportChatIfAsked() {
  if (ParlivoPlugin::IsTapRemoteNotification()) ParlivoPlugin::OpenParlivo();
}

}  // namespace

bool LevelLoader::IsShowingPopupAtStart() const {
  return isStarted && currShowingIndex < kChecks.size();
}

void LevelLoader::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<CheckIfShowPopupEvent, &LevelLoader::CheckIfShowPopUp>(this);
}

void LevelLoader::OnStart() {
  isStarted = true;
  if (auto* store = StoreManager::Instance()) {
    store->WaitUntilInitialized({this, [this] { StartTask(InitializeMap()); }});
  }
}

engine::FrameTask LevelLoader::InitializeMap() {
  co_await engine::NextFrame();
  OnMapInitialized();
}

void LevelLoader::OnMapInitialized() {
  Localytics::Log_InteractWithMenu("show", "mainmenu", "show");
  if (EnableFeatureTable::EnableParlivo()) OpenSupportChatIfAsked();
  if (auto* sounds = SoundManager::Instance()) sounds->CheckIfPlayMusic();
  if (auto* quests = DailyQuestManager::Instance()) quests->Init();
  EventCenter::PostEvent<OnMapInitializedEvent>();
  if (auto* user = ApplicationUserDetect::Instance()) user->CheckTapPnTag(false);
}

void LevelLoader::OnPause(bool isPaused) {
  if (!isPaused && ParlivoPlugin::IsInit()) OpenSupportChatIfAsked();
}

void LevelLoader::CheckIfShowPopUp() {
  StartTask(ShowNext());
}

engine::FrameTask LevelLoader::ShowNext() {
  co_await engine::NextFrame();
  if (engine::Scenes::Active().Name == engine::EnumText(MapName::OverWorldMap) || !IsShowingPopupAtStart()) {
    co_return;
  }
  if (bCanShowStabilityPopup && PerUserSLED::TryShowStabilityPopup()) co_return;
  if (!RunStartStep(kChecks[currShowingIndex++])) GoOn();
}

void LevelLoader::CheckAppUpdate() {
  using Result = ApplicationUserDetect::AppUpdateResultEnum;
  bCanShowStabilityPopup = true;
  const auto* user = ApplicationUserDetect::Instance();
  const Result result = user ? user->AppUpdateResult() : Result::None;
  if (result == Result::OptionalUpdate || result == Result::ForceUpdate) {
    UIManager::Instance()->ShowAppUpdatePopUp(result == Result::ForceUpdate, {});
  } else {
    CheckIfShowPopUp();
  }
}

}  // namespace game
