#include "game/cloudsave/GoogleCloudSaveManager.h"

namespace game {

void GoogleCloudSaveManager::CheckCloudSave(const OnConflict&, const OnAutoApply&, const Resolve& onFinish) {
  isAppLaunchChecking = false;
  onFinish();
}

}  // namespace game
