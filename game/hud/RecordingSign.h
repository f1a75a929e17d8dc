#pragma once

#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"

namespace game {

struct OnScreenRecordingVideoAvailableEvent;

// Shows while the game films itself, and ends that when it is tapped. The film is then shared.
class RecordingSign : public MonoInstance<RecordingSign> {
 public:
  engine::Ref<engine::SceneObject> sign;
  engine::Ref<engine::Label> time;

  static auto Fields() { return engine::Fields<&RecordingSign::sign, &RecordingSign::time>(); }
  static engine::HandlerList Handlers() { return engine::Handlers<&RecordingSign::OnClickStop>(); }

  // False where the device can't.
  bool Begin();
  void OnClickStop();

  void OnStart() override;

 private:
  engine::FrameTask Record();
  void Share(OnScreenRecordingVideoAvailableEvent& event);
  void End();

  engine::TaskHandle recording_;
};

}  // namespace game
