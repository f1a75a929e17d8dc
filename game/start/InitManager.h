#pragma once

#include "engine/base/DateTime.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Widget.h"
#include "framework/SaveData.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/StartState.h"

namespace game {

// Sees the game through its start, from the maker's logo to the interface, and lives on as long as the game.
class InitManager : public MonoSingletonPersistent<InitManager>, public StartState {
 public:
  engine::Ref<engine::Widget> brimvelLogo;

  static auto Fields() { return engine::Fields<&InitManager::brimvelLogo>(); }

  static void OnBeforeSceneLoad();

  // This run is the first of the day: by the backend's clock, and by the device's.
  static bool IsFirstTimeLoginToday();
  static bool IsFirstTimeLoginTodayLocal();

  static bool EnableCloudSave();
  // No other save will take the place of this one any more, so that copies of it may be made.
  static bool IsCloudSaveDone();

  void OnStart() override;
  void OnQuit() override;

 private:
  using ResolveCallback = std::function<void()>;

  engine::FrameTask Run();
  engine::FrameTask C_Init();
  engine::FrameTask FadeLogo();
  static engine::FrameTask C_TryGetServerTime();
  static engine::FrameTask C_AwaitDays();
  static void CheckIfFirstTimeLoginToday();
  static void CheckIfUpdateLocalDailyCountSaveData();
  static void TryLoginToBrimvel();

  void StartCloudSave();
  static engine::FrameTask CheckBackendCopy();
  static void AutoApplyCloudSave(const framework::SaveData& cloudSaveData, const ResolveCallback& resolve);
  static void OnSaveExchanged();
  static void ShowCloudSaveSelectFilePopup(const framework::SaveData& cloudSaveData,
                                           engine::DateTime clientLastUpdateTime,
                                           const ResolveCallback& resolve);
  static engine::FrameTask AskAgain(framework::SaveData cloudSaveData, engine::DateTime clientLastUpdateTime,
                                    ResolveCallback resolve);
};

}  // namespace game
