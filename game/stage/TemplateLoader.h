#pragma once

#include "engine/scene/Component.h"
#include "game/stage/AddressableLoadManager.h"

namespace game {

// The base of what brings a template that the game can't go on without. It stands below the component's own
// object, and is held as long as that one is there.
class TemplateLoader : public engine::Component {
 public:
  static engine::FieldList<TemplateLoader> Fields() { return {}; }

  void OnDestroyed() override { AddressableLoadManager::Instance().ReleaseSceneObject(loaded); }

 protected:
  void Load(const engine::TemplateRef& wanted);

 private:
  void Retry() { Load(loaded); }

  engine::TemplateRef loaded;
};

}  // namespace game
