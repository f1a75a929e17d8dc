#pragma once

#include "analytics/LogQueue.h"
#include "analytics/PerfEventBatcher.h"
#include "analytics/SessionMan.h"
#include "analytics/ZephraCloud.h"

namespace analytics {

// What the client holds in a run, for its facade and nobody else.
struct ZephraCloud::Globals {
  static Globals& Get();

  // The client's place in the world, which outlives all scenes.
  static engine::SceneObject& Host();
  // In place of earlier ones; an interval of nothing stops them.
  void StartPerfEvents(core::TimeInterval interval);

  bool isCollectionDisabled = false;
  bool isReadyToUpload = false;
  std::string appBundleID;
  Endpoints endpoints;
  PushDeliveryStyle pushStyle = PushDeliveryStyle::Prominently;
  SessionMan sessions;
  engine::OrderedMap<std::string, EventBuilder> templates;
  engine::Ref<engine::SceneObject> host;
  engine::Ref<LogQueue> queue;
  engine::Ref<PerfEventBatcher> perfEvents;
};

}  // namespace analytics
