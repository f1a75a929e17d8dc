/*
 * Hands the crash texts that arrive at OnSendCrashLog() to the callback that its owner has set.
 */
#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace analytics {

// Hears of crashes from Android.
class BvCrashLoggerReceiver : public engine::Component {
 public:
  static engine::FieldList<BvCrashLoggerReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers() { return engine::Handlers<&BvCrashLoggerReceiver::OnSendCrashLog>(); }

  // BvCrashLoggerHelper::Initialize() sets this in the same statement that adds the component.
  engine::Callback<const std::string&> onLogCallback;

  void OnSendCrashLog(std::string description) { onLogCallback(description); }
};

}  // namespace analytics
