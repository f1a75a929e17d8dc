#include "game/cloudsave/LaunchCheck.h"

#include "engine/base/PerRun.h"
#include "framework/SaveDataHelper.h"
#include "framework/UtilityApi.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

using framework::SaveData;
using framework::SaveDataHelper;

engine::PerRun<bool> isDone;

}  // namespace

void LaunchCheck::BeforeSceneLoad() {
  SaveDataHelper::Instance().SetEnableLastUpdateTime(false);
}
bool LaunchCheck::IsDone() {
  return *isDone;
}
void LaunchCheck::SetDone() {
  *isDone = true;
}

void LaunchCheck::CacheLocalSaveData() {
  const SaveDataHelper& store = SaveDataHelper::Instance();
  localSaveData_ = store.GetFullSaveData();
  clientLastUpdateTime_ = store.LastUpdateTimeBeforeLaunch();
  if (clientLastUpdateTime_.Year() <= 1970) clientLastUpdateTime_ = PlayerPrefsProperties::LastLogoutTime();
}

void LaunchCheck::Begin(OnConflict onConflict, OnAutoApply onAutoApply, Resolve onFinish) {
  onConflict_ = std::move(onConflict);
  onAutoApply_ = std::move(onAutoApply);
  onFinish_ = std::move(onFinish);
}

void LaunchCheck::Compare(const std::optional<SaveData>& cloudSave) {
  const bool isNewer =
      cloudSave && cloudSave->CanDeserialize() && clientLastUpdateTime_ < cloudSave->LastUpdateTime();
  isNewer ? Decide(*cloudSave) : End();
}

void LaunchCheck::Decide(const SaveData& cloudSave) {
  // Whoever had to wait long for the copy may have played on.
  const int ahead =
      SaveDataUltilities::CompareSaveData(SaveDataHelper::Instance().GetFullSaveData(), cloudSave);
  if (ahead < 0 || SaveDataHelper::CheckEqual(localSaveData_, cloudSave) ||
      SaveDataUltilities::CheckIfEmptySaveData(cloudSave)) {
    return End();
  }
  const Resolve end = [self = engine::Ref(this)] {
    if (self) self->End();
  };
  ahead > 0 ? onAutoApply_(cloudSave, end) : onConflict_(cloudSave, clientLastUpdateTime_, end);
}

void LaunchCheck::End() {
  SaveDataHelper::Instance().SetEnableLastUpdateTime(true);
  isRunning_ = false;
  localSaveData_ = {};
  onConflict_ = {};
  onAutoApply_ = {};
  framework::UtilityApi::SafeCallback(onFinish_);
}

}  // namespace game
