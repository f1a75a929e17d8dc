#include "game/cloudsave/CloudUpload.h"

#include "engine/net/Reachability.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/cloudsave/LaunchCheck.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

using framework::GlobalContext;
using framework::SceneObjectApi;

bool CloudUpload::IsWanted() {
  return EnableFeatureTable::EnableBvCloudSave() && PlayerPrefsProperties::EnableCloudSave();
}

bool CloudUpload::IsDue(bool isChecking) {
  return IsWanted() && !isChecking && engine::IsOnline() && GlobalContext::Instance() &&
         LaunchCheck::IsDone() && !isEmptyData();
}

bool CloudUpload::isEmptyData() {
  constexpr int kNothingMuch = 10;
  return SaveDataUltilities::CheckIfEmptySaveData(framework::SaveDataHelper::Instance().GetFullSaveData(),
                                                  kNothingMuch);
}

void CloudUpload::Start(float delayTime, const engine::Callback<>& upload) {
  SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), bvUploadDelayFrameTask_);
  if (delayTime <= 0) return upload();
  bvUploadDelayFrameTask_ = SceneObjectApi::DelayCallback(GlobalContext::Instance(), delayTime, upload);
}

}  // namespace game
