#pragma once

#include <functional>

#include "engine/base/DateTime.h"
#include "framework/SaveData.h"
#include "game/cloudsave/SaveCard.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Lets the player choose between the save of this device and its copy in the cloud. The one that he doesn't
// choose is kept beside the other. While he hasn't decided, the game goes on with the device's.
class CloudSaveSelectFilePopup : public BaseFunctionPopup {
 public:
  using OnChoice = std::function<void(bool isCloudTaken)>;

  engine::Ref<SaveCard> deviceCard;
  engine::Ref<SaveCard> cloudCard;

  static engine::FieldList<CloudSaveSelectFilePopup> Fields();
  static engine::HandlerList Handlers();

  // `askAgain` comes instead of the callback when he has paid for something after he had chosen the copy.
  void SetData(engine::DateTime clientLastUpdateTime, const framework::SaveData& cloudSave, OnChoice callback,
               std::function<void()> askAgain);
  bool IsDecided() const { return isDecided_; }

  void OnDeviceButtonClick();
  void OnCloudButtonClick();
  // Whoever closes it goes on with what he has.
  void OnClickCloseButton() override;

 protected:
  std::string LogName() const override { return "cloud_save"; }

 private:
  // False when he has decided already.
  bool Decide();
  void Leave();

  framework::SaveData cloudSave_;
  OnChoice callback_;
  std::function<void()> askAgain_;
  bool isDecided_ = false;
};

}  // namespace game
