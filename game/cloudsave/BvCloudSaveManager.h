#pragma once

#include "framework/Singleton.h"

namespace game {

// The copy of the save at the backend.
class BvCloudSaveManager : public framework::Singleton<BvCloudSaveManager> {
 public:
  // After some seconds, if the player wants copies and is logged in.
  void UploadCloudSave(float /*delayTime*/) {}
};

}  // namespace game
