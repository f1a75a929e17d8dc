#pragma once

#include "engine/scene/Component.h"
#include "framework/Event.h"

namespace game {

// What became of a picture or a video that was to be shared.
struct ShareResult {
  std::string method;  // how it was shared, in the device's words
  bool completed = false;

  ShareResult() = default;
  // From the device's answer, a JSON object. What it doesn't name has not happened.
  explicit ShareResult(const std::string& json);
};
struct ShareScreenEvent : framework::IEventWithData, ShareResult {
  using ShareResult::ShareResult;
};
struct ShareVideoEvent : framework::IEventWithData, ShareResult {
  using ShareResult::ShareResult;
};

// Hear the plugin for sharing, which sends to GlobalContext's ReceiverAnchor.
class ShareScreenReceiver : public engine::Component {
 public:
  static engine::FieldList<ShareScreenReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&ShareScreenReceiver::OnShareScreenComplete>();
  }
  void OnShareScreenComplete(const std::string& json);
};
class ShareVideoReceiver : public engine::Component {
 public:
  static engine::FieldList<ShareVideoReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&ShareVideoReceiver::OnShareVideoComplete>();
  }
  void OnShareVideoComplete(const std::string& json);
};

}  // namespace game
