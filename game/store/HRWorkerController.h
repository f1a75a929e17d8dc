#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "game/tables/config/HRWorkerConfig.h"

namespace game {

// A worker whom the store has hired.
class HRWorkerController : public engine::Component {
 public:
  engine::TemplateRef ObjectRef;  // what it was made from; given back when it goes

  static engine::FieldList<HRWorkerController> Fields() { return {}; }

  void InitHR(const glm::vec3& awaitPoint, HRWorkerConfig::Row data);
  bool BelongsToMap(MapName map) const { return workerData && workerData->Map() == map; }

  void OnDestroyed() override;

 private:
  HRWorkerConfig::Row workerData;
};

}  // namespace game
