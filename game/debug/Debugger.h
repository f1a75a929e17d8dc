#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"

namespace framework {
struct OnFlightDownloadedEvent;
}

namespace game {

class DebugCommand;
class DebugRow;

// The debug menu: all commands (DebugCommand.h) as a panel, for whoever tries the game by hand. The game
// stands still behind it. It exists only where these tools are built in, and its button is seen only in debug
// builds; scripts open it by the step `debug`.
class Debugger : public MonoSingletonPersistent<Debugger> {
 public:
  engine::Ref<engine::Button> debugButton;
  engine::Ref<engine::SceneObject> mainVisibleObj;
  engine::Ref<engine::SceneObject> list;
  engine::Ref<engine::Label> stateText;  // in the panel: advertisements, and the last configuration
  engine::Ref<engine::Label> fpsText;    // beside the button
  engine::Ref<engine::Button> closeButton;

  static engine::FieldList<Debugger> Fields();

  // Made when it is first asked for.
  static Debugger& Menu();
  // A store is there.
  void TurnOnDebug();
  void EnableDebugger();
  // Sets what was written and not set yet.
  void Close();
  bool IsOpen() const { return mainVisibleObj->IsActiveSelf(); }
  // As the panel does: a failure is shown, and after most commands the game goes on.
  void Do(const DebugCommand& command, const std::vector<std::string>& words);

  // Of the game, from when the menu closes on.
  static void SetTimeScale(float scale);
  static std::string TimeScale();
  static void ShowFps(bool isShown);
  static std::string IsFpsShown();

  void OnCreated() override;

 private:
  void MakeRows();
  engine::FrameTask UpdateFPS();
  void OnFlightDownloaded(framework::OnFlightDownloadedEvent& event);
  std::string AdState() const;

  std::vector<engine::Ref<DebugRow>> rows_;
  std::string flightInfo_;
  engine::TaskHandle fps_;
};

}  // namespace game
