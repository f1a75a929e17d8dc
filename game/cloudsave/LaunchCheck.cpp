#include "game/cloudsave/LaunchCheck.h"

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "framework/DeviceValues.h"
#include "framework/SaveDataHelper.h"
#include "framework/UtilityApi.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/save/StateProperties.h"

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

// A last time that is still to come was a mistake of the clock, and says nothing. Where the copy was made by
// the same mistake, the two still tell which came later.
bool LaunchCheck::IsNewer(const SaveData& cloudSave) const {
  const engine::DateTime now = engine::Clock::LocalNow();
  return clientLastUpdateTime_ < cloudSave.LastUpdateTime() ||
         (clientLastUpdateTime_ > now && cloudSave.LastUpdateTime() <= now);
}

bool LaunchCheck::IsPoorer(const SaveData& cloudSave, bool isTaken) const {
  return isShared_ && SaveDataUltilities::CompareMoney(localSaveData_, cloudSave) == (isTaken ? -1 : 1);
}

// A town doesn't get old, nor does what was paid for: a new device may have been played on for a moment
// before it could see the copy.
bool LaunchCheck::IsWorthALook(const std::optional<SaveData>& cloudSave, bool isKnown) const {
  return cloudSave && cloudSave->CanDeserialize() &&
         (IsNewer(*cloudSave) ||
          (isShared_ && !isKnown && SaveDataUltilities::HasAnyMore(*cloudSave, localSaveData_))) &&
         !SaveDataHelper::CheckEqual(localSaveData_,
                                     framework::DeviceValues::PutInto(*cloudSave, localSaveData_)) &&
         !SaveDataUltilities::CheckIfEmptySaveData(*cloudSave);
}

void LaunchCheck::Apply(const SaveData& cloudSave) {
  onAutoApply_(cloudSave, EndLater());
}
void LaunchCheck::Ask(const SaveData& cloudSave) {
  onConflict_(cloudSave, clientLastUpdateTime_, EndLater());
}

LaunchCheck::Resolve LaunchCheck::EndLater() {
  return [self = engine::Ref(this)] {
    if (self) self->End();
  };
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
