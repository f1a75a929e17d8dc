#include "game/cloudsave/CloudSaveSelectFilePopup.h"

#include "engine/base/Clock.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Group.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"
#include "framework/UtilityApi.h"
#include "game/cloudsave/BvCloudSaveManager.h"
#include "game/cloudsave/GoldPass.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/popups/PopupEvents.h"
#include "game/services/Localytics.h"
#include "game/stage/CleanReloadManager.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::SaveDataHelper;

const engine::Registered<CloudSaveSelectFilePopup> registeredCloudSaveSelectFilePopup;

std::optional<engine::DateTime> KnownTime(engine::DateTime time) {
  return time.Year() > 1970 ? std::optional(time) : std::nullopt;
}

// On the first start the account may answer when he has built and bought something already.
SaveSummary DescribeDevice(engine::DateTime time) {
  const framework::SaveData own = SaveDataHelper::Instance().GetFullSaveData();
  const bool isFirstStart = !KnownTime(time) || !framework::SaveFiles::Exists("saveData");
  if (isFirstStart && SaveDataUltilities::CheckIfEmptySaveData(own, own.GetInt("Money", 0))) return {};
  return SaveSummary::Of(own, isFirstStart ? engine::Clock::LocalNow() : time);
}

bool IsLaunchChecking() {
  return GoogleCloudSaveManager::Instance().IsAppLaunchChecking() ||
         BvCloudSaveManager::Instance().IsAppLaunchChecking();
}

}  // namespace

engine::FieldList<CloudSaveSelectFilePopup> CloudSaveSelectFilePopup::Fields() {
  using S = CloudSaveSelectFilePopup;
  return BaseFunctionPopup::Fields() + engine::Fields<&S::deviceCard, &S::cloudCard>();
}
engine::HandlerList CloudSaveSelectFilePopup::Handlers() {
  using S = CloudSaveSelectFilePopup;
  return BaseFunctionPopup::Handlers() + engine::Handlers<&S::OnDeviceButtonClick, &S::OnCloudButtonClick>();
}

void CloudSaveSelectFilePopup::SetData(engine::DateTime clientLastUpdateTime,
                                       const framework::SaveData& cloudSave, OnChoice callback,
                                       std::function<void()> askAgain) {
  cloudSave_ = cloudSave;
  callback_ = std::move(callback);
  askAgain_ = std::move(askAgain);
  const SaveSummary device = DescribeDevice(clientLastUpdateTime);
  const SaveSummary cloud = SaveSummary::Of(cloudSave, KnownTime(cloudSave.LastUpdateTime()));
  deviceCard->Show(device, cloud);
  cloudCard->Show(cloud, device);
}

bool CloudSaveSelectFilePopup::Decide() {
  if (std::exchange(isDecided_, true)) return false;
  if (auto* group = Find<engine::Group>()) group->Interactable = false;
  return true;
}

void CloudSaveSelectFilePopup::OnDeviceButtonClick() {
  if (!Decide()) return;
  GoldPass::Keep(SaveDataHelper::Instance(), cloudSave_);
  EventCenter::PostEvent<OnClosePopupEvent>();
  SaveDataHelper::Instance().KeepBeside(cloudSave_);
  BvCloudSaveManager::Instance().SendKeptSave();
  Leave();
}

void CloudSaveSelectFilePopup::Leave() {
  CheckIfCloseLastPopup();
  HideAndReturn({this, [this] { framework::UtilityApi::SafeCallback(callback_, false); }});
}

// The device's save goes when the game starts anew, which the player is told of if he plays already.
void CloudSaveSelectFilePopup::OnCloudButtonClick() {
  if (!Decide()) return;
  EventCenter::PostEvent<OnUIInteractEvent>();
  const auto take = [callback = std::exchange(callback_, {})] {
    if (callback) callback(true);
  };
  SaveExchange::Begin(cloudSave_, /*isChosen=*/true, take, std::exchange(askAgain_, {}));
  CheckIfCloseLastPopup();
  HideAndReturn();
  IsLaunchChecking() ? CleanReloadManager::Instance().ApplyCloudSaveReload() : engine::Frame::Quit();
}

void CloudSaveSelectFilePopup::OnClickCloseButton() {
  if (isDecided_) return;
  const float shownTime = SecondsShown();
  Localytics::Log_InteractWithPopUp("close", LogName(), "close", "mainmenu", 0, shownTime, "none");
  if (IsLaunchChecking()) return OnDeviceButtonClick();
  Decide();
  EventCenter::PostEvent<OnClosePopupEvent>();
  Leave();
}

}  // namespace game
