#pragma once

#include "framework/Singleton.h"

namespace game {

// The copy of the save in the player's games account.
class GoogleCloudSaveManager : public framework::Singleton<GoogleCloudSaveManager> {
 public:
  // After some seconds, if the player wants copies and is signed in.
  void UploadCloudSave(float /*delayTime*/) {}
};

}  // namespace game
