#include "game/start/InitManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Frame.h"
#include "engine/scene/ReadAhead.h"
#include "framework/SaveDataHelper.h"
#include "framework/SceneObjectApi.h"
#include "framework/ServerTimeHelper.h"
#include "game/ads/AdsManager.h"
#include "game/cloudsave/BvCloudSaveManager.h"
#include "game/cloudsave/CloudSaveSelectFilePopup.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/cloudsave/GooglePlayLogin.h"
#include "game/cloudsave/LoginToBrimvel.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/gacha/GachaProperties.h"
#include "game/liveevents/LiveEventAssetLoader.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/pass/BattlePassManager.h"
#include "game/popups/PopupPool.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/quests/QuestProperties.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/ForbiddenWordsManager.h"
#include "game/services/ParlivoPlugin.h"
#include "game/services/SessionProperties.h"
#include "game/shop/ShopProperties.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StartStep.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelper.h"
#include "game/texts/LocalizationSettingsManager.h"

namespace game {
namespace {

using framework::GlobalContext;
using framework::SaveDataHelper;
using framework::SceneObjectApi;
using framework::ServerTimeHelper;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<InitManager> registeredInitManager;

constexpr int kTimeRetries = 4;
constexpr double kSecondsBetweenRetries = 10;

void OnLowMemory() {
  if (EnableFeatureTable::EnableLowMemoryAutoGC()) engine::Content::UnloadUnused();
}

void SetScreenSleep() {
  engine::Device::Current().staysAwake = !EnableFeatureTable::EnableScreenSleep();
}

}  // namespace

bool InitManager::IsFirstTimeLoginToday() {
  return LoginDay::Today().isFirst;
}
bool InitManager::IsFirstTimeLoginTodayLocal() {
  return LoginDay::Today().isFirstLocal;
}
bool InitManager::EnableCloudSave() {
  return EnableFeatureTable::EnableBvCloudSave();
}

bool InitManager::IsCloudSaveDone() {
  return LaunchCheck::IsDone();
}

void InitManager::OnBeforeSceneLoad() {
  LaunchCheck::BeforeSceneLoad();
  if (!EnableFeatureTable::EnableLowMemoryAutoGC()) return;
  engine::Device::OnLowMemory() += engine::Callback<>::To<&OnLowMemory>();
}

void InitManager::OnStart() {
  StartTask(Run());
}

void InitManager::OnQuit() {
  SaveDataManager::Instance().OnApplicationQuit();
}

engine::FrameTask InitManager::Run() {
  FirebaseHelper::Instance().LogEvent("init");
  CheckIfUpdateLocalDailyCountSaveData();
  LocalizationHelper::Instance().LoadRemoteLocalizationAsset();
  co_await engine::Until([] {
    const auto* languages = LocalizationSettingsManager::Instance();
    return languages && languages->IsPreload();
  });
  StartTask(C_Init());
  if (auto* user = ApplicationUserDetect::Instance()) user->StartLogging();
  LiveEventAssetLoader::Instance().Init();
}

// A step a frame, so that the logo doesn't stand still for long.
engine::FrameTask InitManager::C_Init() {
  SceneLoader::Instance().LoadScene(LoadSceneType::UICanvas, false);
  SetScreenSleep();
  RunStartStep([] { AdsManager::Instance(); });
  RunStartStep(&ParlivoPlugin::InitParlivo);
  co_await engine::NextFrame();

  RunStartStep([] { ForbiddenWordsManager::Instance(); });
  co_await engine::NextFrame();

  RunStartStep([] { BattlePassManager::Instance().Init(); });
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), C_TryGetServerTime());
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), C_AwaitDays());
  engine::ReadAhead::NoteScene(engine::EnumText(Saved::CurrentMap()));
  co_await FadeLogo();

  CleanReloadManager::Instance().ForgetEarlyChanges();
  SceneLoader::Instance().ActivateCurrentScene();
  RunStartStep(&TryLoginToBrimvel);
  RunStartStep([this] { StartCloudSave(); });
}

engine::FrameTask InitManager::FadeLogo() {
  while (brimvelLogo && brimvelLogo->Tint.a > 0) {
    brimvelLogo->Tint.a -= engine::Time::Delta();
    co_await engine::NextFrame();
  }
  if (brimvelLogo) brimvelLogo->Owner().Destroy();
}

engine::FrameTask InitManager::C_TryGetServerTime() {
  ServerTimeHelper& clock = ServerTimeHelper::Instance();
  clock.GetServerTime(&CheckIfFirstTimeLoginToday);
  for (int retry = 0; retry < kTimeRetries; ++retry) {
    co_await engine::Seconds(kSecondsBetweenRetries);
    co_await engine::Until(&engine::IsOnline);  // nobody could have answered meanwhile
    if (clock.IsServerTimeSynced()) co_return;
    clock.GetServerTime();
  }
}

// Whoever leaves the game open, or comes back to it, has been promised new things for the next day as well.
engine::FrameTask InitManager::C_AwaitDays() {
  const ServerTimeHelper& clock = ServerTimeHelper::Instance();
  co_await engine::Until([] { return ServerTimeHelper::Instance().IsServerTimeSynced(); });
  while (true) {
    const engine::DateTime now = clock.ServerDateTime();
    co_await engine::RealSeconds((now.Date() + engine::TimeSpan::FromDays(1) - now).TotalSeconds() + 1);
    CheckIfFirstTimeLoginToday();
  }
}

namespace {

// Whatever greets the player by the day waits for the clock: the way to the store may be shorter than that to
// the backend.
bool IsClockOnItsWay() {
  return engine::IsOnline() && !ServerTimeHelper::Instance().IsServerTimeSynced();
}
engine::FrameTask AwaitClock() {
  constexpr double kPatience = 5;
  const engine::Wait patience = engine::RealSeconds(kPatience);
  co_await engine::Until([&patience] { return !IsClockOnItsWay() || patience.IsOver(); });
}
const Offer clockAtArrival{OfferMoment::Arrival, 5, &IsClockOnItsWay, &AwaitClock, Manner::AtOnce};

}  // namespace

void InitManager::CheckIfFirstTimeLoginToday() {
  const ServerTimeHelper& clock = ServerTimeHelper::Instance();
  if (!clock.IsServerTimeSynced()) return;
  const engine::DateTime today = clock.ServerDateTime().Date();
  // A last day that is still to come was a mistake of the clock, and begins a new one too.
  LoginDay::Today().isFirst = today != Saved::LastLoginDate();
  Saved::LastLoginDate.Set(today);
  if (LoginDay::Today().isFirst) {
    Saved::TodayVideoBoxRvSkipCount.Set(0);
    Saved::CurrentFirstRollingOfferInfoIndex.Set(0);
    Saved::IsDailyQuestPopupOpenedToday.Set(false);
    SaveDataHelper::Instance().SetBool("IsTodayPlayedLiveEvent", false);
  }
  SideMenu::Refresh();
  LiveEventManager::Instance().CheckIfInit();
}

void InitManager::CheckIfUpdateLocalDailyCountSaveData() {
  const engine::DateTime now = engine::Clock::UtcNow();
  if (now.Date() == Saved::LastLocalLoginDate().Date()) return;
  Saved::HardCurrencyPurchaseCountToday.Set(0);
  Saved::LastLocalLoginDate.Set(now);
  LoginDay::Today().isFirstLocal = true;
}

void InitManager::TryLoginToBrimvel() {
  if (EnableFeatureTable::EnableLoginToBrimvel()) LoginToBrimvel::Instance().TryLogin();
}

// First the copy that all of the player's devices share.
void InitManager::StartCloudSave() {
  GooglePlayLogin::Instance().Init([] {
    GoogleCloudSaveManager::Instance().CheckCloudSave(&ShowCloudSaveSelectFilePopup, &AutoApplyCloudSave, [] {
      LaunchCheck::SetDone();
      if (Instance()) Instance()->StartTask(CheckBackendCopy());
    });
  });
}

engine::FrameTask InitManager::CheckBackendCopy() {
  if (EnableFeatureTable::EnableLoginToBrimvel()) {
    co_await engine::Until([] { return LoginToBrimvel::Instance().IsDone(); });
  }
  BvCloudSaveManager::Instance().CacheLocalSaveData();
  BvCloudSaveManager::Instance().CheckCloudSave(&ShowCloudSaveSelectFilePopup, &AutoApplyCloudSave, {});
}

void InitManager::AutoApplyCloudSave(const framework::SaveData& cloudSaveData,
                                     const ResolveCallback& resolve) {
  const auto take = [resolve] {
    resolve();
    OnSaveExchanged();
  };
  const auto compareAgain = [=] {
    const bool hasMore =
        SaveDataUltilities::HasAnyMore(cloudSaveData, SaveDataHelper::Instance().GetFullSaveData());
    if (!hasMore || !CloudUpload::IsWanted()) return resolve();
    ShowCloudSaveSelectFilePopup(cloudSaveData, engine::Clock::LocalNow(), resolve);
  };
  SaveExchange::Begin(cloudSaveData, /*isChosen=*/false, take, compareAgain);
  CleanReloadManager::Instance().ApplyCloudSaveReload();
}

// Of the last day and of what was paid, the other one has its own mind.
void InitManager::OnSaveExchanged() {
  CheckIfFirstTimeLoginToday();
  AdsManager::Instance().OnCloudSaveApplied();
}

void InitManager::ShowCloudSaveSelectFilePopup(const framework::SaveData& cloudSaveData,
                                               engine::DateTime clientLastUpdateTime,
                                               const ResolveCallback& resolve) {
  const auto fill = [=](BasePopup& popup) {
    auto& choice = static_cast<CloudSaveSelectFilePopup&>(popup);
    const auto finish = [resolve](bool isTaken) {
      resolve();
      if (isTaken) OnSaveExchanged();
    };
    const auto askAgain = [=] {
      Instance()->StartTask(AskAgain(cloudSaveData, clientLastUpdateTime, resolve));
    };
    choice.SetData(clientLastUpdateTime, cloudSaveData, finish, askAgain);
    choice.ShowPopUp({}, {Instance(), [=, &choice] {
                            if (!choice.IsDecided()) return askAgain();
                            CleanReloadManager::Instance().SetChoosing(false);
                          }});
  };
  const auto open = [=] {
    UIManager& interface = *UIManager::Instance();
    const auto giveUp = [resolve] {
      CleanReloadManager::Instance().SetChoosing(false);
      resolve();
    };
    CleanReloadManager::Instance().SetChoosing(true);
    BasePopup::StampClickOpenTime();
    PopupPool::Instance()->FetchPopupFromPool(PopUpType::CloudSave, &interface.Owner(),
                                              {&interface, fill, giveUp});
  };
  UIManager::WaitUntilStart({Instance(), open});
}

// The interface was made anew before the player had chosen, or after something that he hadn't chosen from.
engine::FrameTask InitManager::AskAgain(framework::SaveData cloudSaveData,
                                        engine::DateTime clientLastUpdateTime, ResolveCallback resolve) {
  co_await engine::NextFrame();
  ShowCloudSaveSelectFilePopup(cloudSaveData, clientLastUpdateTime, resolve);
}

}  // namespace game
