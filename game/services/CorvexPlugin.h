#pragma once

#include <functional>

#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"

namespace game {

// Starts what the framework brings for the device, in a fixed order. What fails or never answers keeps
// nothing else from its start; what may follow the player only starts once he was asked.
class CorvexPlugin : public framework::Singleton<CorvexPlugin> {
 public:
  // The callback comes once, when all of it has had its turn.
  static void InitAll(std::function<void()> callback) { Instance().InitAllFeature(std::move(callback)); }

  bool IsInit() const { return initFlag && isInitTenjin; }

 private:
  // Begins something that answers, and then goes on: also when it fails, or keeps silent for so many seconds.
  void GoOnAfter(float patience, const std::function<void(std::function<void()> answer)>& begin,
                 void (CorvexPlugin::*next)());

  void InitAllFeature(std::function<void()> callback);
  void CheckInitCallback();
  void SyncConsent();
  void AskForConsent();
  void InitAdsAndTenjin();
  engine::FrameTask WaitForConsent();
  void InitFirebase();
  void InitTenjinAndAds();

  bool initFlag = false;
  bool isInitTenjin = false;
  std::function<void()> initCallback;
};

}  // namespace game
