#pragma once

#include "engine/scene/Component.h"

namespace game {

// The first scene's part of the start: brings up what the game stands on, and goes on to the "Init" scene.
class LoadInitScene : public engine::Component {
 public:
  static engine::FieldList<LoadInitScene> Fields() { return {}; }

  // Before anything can read the save: repairs it, and brings it forward to this version.
  static void OnAfterAssembliesLoaded();

  void OnStart() override;

 private:
  engine::FrameTask Run();
  engine::FrameTask C_DownloadRemoteCatalogs();

  bool isUpdatingCatalogs = false;
};

}  // namespace game
