/*
 * Takes crash texts from an Android receiver and posts them to the backend unless the player has
 * opted out. Initialize() puts the receiver on the global root and routes its texts to OnLog(),
 * which holds back repeats and tells the outcome through onLogFinishedCallback.
 */
#include "analytics/BvCrashLoggerHelper.h"

#include "analytics/BvCrashLoggerReceiver.h"
#include "analytics/ServerLog.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/PrivacyHelper.h"

namespace analytics {

void BvCrashLoggerHelper::Initialize() {
  const framework::GlobalContext* root = framework::GlobalContext::Instance();
  if (!root) return;
  root->ReceiverAnchor().Add<BvCrashLoggerReceiver>().onLogCallback =
      engine::Callback<const std::string&>::To<&BvCrashLoggerHelper::OnLog>(this);
}

void BvCrashLoggerHelper::OnLog(const std::string& description) {
  if (framework::PrivacyHelper::Instance().IsOptOut()) return;
  // The answer can come after this object has gone, so the lambda holds a reference that it can
  // test, not a bare pointer.
  const auto finish = [self = engine::Ref(this)](bool isSuccess, const std::string& result,
                                                 const std::string& error) {
    if (self && self->onLogFinishedCallback) self->onLogFinishedCallback(isSuccess, result, error);
  };
  // The text is remembered before it is posted, so a repeat is held back even if the first post
  // fails. The repeat is reported as a success.
  if (!cachedCrashes_.insert(description).second) {
    framework::BvDebug::Log("BvCrashLoggerHelper: Denied sending identical crash.");
    return finish(true, "BvCrashLoggerHelper: duplicate crash log", "");
  }
  const std::string& version = framework::ApplicationInfo::Version();
  ServerLog::Post(framework::CorvexConsts::API_SUBMIT_CRASH_LOG,
                  {{"crashLog", engine::Format("buildVersion={0}; description={1}", version, description)},
                   {"version", version}},
                  finish);
}

}  // namespace analytics
