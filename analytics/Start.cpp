/*
 * Hands the boot three set-up steps to run once the code is loaded, and the makers of three
 * helpers as services.
 */
#include "analytics/Start.h"

#include "analytics/ApplicationExitInfoManager.h"
#include "analytics/BvCrashLoggerHelper.h"
#include "analytics/BvErrorLoggerHelper.h"
#include "analytics/BvLogsHelper.h"
#include "analytics/ZephraCloud.h"

namespace analytics {

using framework::Boot;

void AddTo(Boot& boot) {
  // LoadSettings stands first because SetupStaticEvents looks for the settings in Current().
  for (const Boot::Step step : {&ZephraCloud::LoadSettings, &ZephraCloud::SetupStaticEvents,
                                &ApplicationExitInfoManager::InitializeOnLoad}) {
    boot.CodeLoaded.push_back(step);
  }
  for (const Boot::Step make :
       {&Boot::Make<BvCrashLoggerHelper>, &Boot::Make<BvErrorLoggerHelper>, &Boot::Make<BvLogsHelper>}) {
    boot.Services.push_back(make);
  }
}

}  // namespace analytics
