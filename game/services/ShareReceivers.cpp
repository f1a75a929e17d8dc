/*
 * Turns the share plugin's JSON answers into events, one kind for pictures and one for videos,
 * which are posted through EventCenter.
 */
#include "game/services/ShareReceivers.h"

#include "engine/base/Errors.h"
#include "engine/base/ObjectJson.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"

namespace game {
namespace {

// Its member names are those looked for in the JSON.
struct Answer {
  std::string Method;
  bool Completed = false;

  static auto Fields() { return engine::Fields<&Answer::Method, &Answer::Completed>(); }
};

}  // namespace

ShareResult::ShareResult(const std::string& json) {
  Answer answer;
  // An answer that can't be read is logged and goes no further as an exception, so the event is
  // still posted.
  try {
    engine::FromJson(json, answer);
  } catch (const engine::FormatError& error) {
    framework::BvDebug::LogError("ShareReceivers", error.what());
  }
  method = answer.Method;
  completed = answer.Completed;
}

void ShareScreenReceiver::OnShareScreenComplete(const std::string& json) {
  framework::EventCenter::PostEvent(ShareScreenEvent(json));
}

void ShareVideoReceiver::OnShareVideoComplete(const std::string& json) {
  framework::EventCenter::PostEvent(ShareVideoEvent(json));
}

}  // namespace game
