#pragma once

#include "game/stage/TemplateLoader.h"

namespace game {

// Brings a canvas that stays from scene to scene, until the game starts anew.
class CanvasLoader : public TemplateLoader {
 public:
  engine::TemplateRef canvasRef;

  static auto Fields() { return engine::Fields<&CanvasLoader::canvasRef>(); }

  void OnCreated() override;
  void OnStart() override;

 private:
  void OnCleanReload();
};

}  // namespace game
