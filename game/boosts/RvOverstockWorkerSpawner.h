#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Component.h"

namespace game {

struct OnRvOverstockActivated;

// Where the extra worker shows up who fills a shelf that was paid for.
class RvOverstockWorkerSpawner : public engine::Component {
 public:
  engine::TemplateRef workerRef;

  static auto Fields() { return engine::Fields<&RvOverstockWorkerSpawner::workerRef>(); }

  void OnStart() override;

 private:
  void OnActivated(OnRvOverstockActivated& event);
};

}  // namespace game
