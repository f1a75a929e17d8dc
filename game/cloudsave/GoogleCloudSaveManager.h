#pragma once

#include <functional>

#include "engine/base/DateTime.h"
#include "framework/SaveData.h"
#include "framework/Singleton.h"

namespace game {

// The copy of the save in the player's games account.
class GoogleCloudSaveManager : public framework::Singleton<GoogleCloudSaveManager> {
 public:
  using Resolve = std::function<void()>;
  using OnConflict =
      std::function<void(const framework::SaveData& cloudSave, engine::DateTime localTime, const Resolve&)>;
  using OnAutoApply = std::function<void(const framework::SaveData& cloudSave, const Resolve&)>;

  // After some seconds, if the player wants copies and is signed in.
  void UploadCloudSave(float /*delayTime*/) {}

  // ---- the check at the start, whether the copy is ahead of this device's save
  void CacheLocalSaveData() {}
  // Ends with `onFinish` in any case, after one of the others has resolved it if need be.
  void CheckCloudSave(const OnConflict& onConflict, const OnAutoApply& onAutoApply, const Resolve& onFinish);
  bool IsAppLaunchChecking() const { return isAppLaunchChecking; }

 private:
  bool isAppLaunchChecking = true;
};

}  // namespace game
