#include "game/services/BvCrashLoggerBridge.h"

#include "analytics/BvCrashLoggerHelper.h"
#include "framework/AndroidPlugin.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"

namespace game {
namespace {

constexpr framework::AndroidPlugin kCrashLogger("com.brimvel.corvex.crashlogger.BvCrashLogger");
constexpr const char* kCannotSend = "Can not send crash queued logs!";

}  // namespace

void BvCrashLoggerBridge::Init() {
  if (framework::GlobalContext::IsGlobalContextReady()) return OnStart();
  framework::EventCenter::RegisterEvent<framework::OnGlobalContextReadyEvent>(
      engine::Callback<>::To<&OnStart>());
}

void BvCrashLoggerBridge::OnStart() {
  analytics::BvCrashLoggerHelper::Instance().onLogFinishedCallback = &OnLogFinished;
  kCrashLogger.Tell("sendQueuedLogs", kCannotSend);
}

void BvCrashLoggerBridge::OnLogFinished(bool isSuccess, const std::string& result,
                                        const std::string& errorCode) {
  if (isSuccess) return kCrashLogger.Tell("onSendCrashLogFinished", kCannotSend);
  framework::BvDebug::LogErrorFormat("BvCrashLoggerBridge.OnLogFinished: errorCode={0},result={1}", errorCode,
                                     result);
}

void BvCrashLoggerBridge::AddTestLog(const std::string& description) {
  kCrashLogger.Tell("addTestCrashLog", "Add test crash log failed!", description);
}

}  // namespace game
