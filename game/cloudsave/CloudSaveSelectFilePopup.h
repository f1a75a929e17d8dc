#pragma once

#include <functional>

#include "engine/base/DateTime.h"
#include "framework/SaveData.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Lets the player choose between the save of this device and its copy in the cloud.
class CloudSaveSelectFilePopup : public BaseFunctionPopup {
 public:
  void SetData(engine::DateTime /*clientLastUpdateTime*/, const framework::SaveData& /*cloudSave*/,
               std::function<void(bool isCloudTaken)> /*callback*/) {}
};

}  // namespace game
