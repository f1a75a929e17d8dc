#include "game/services/ApplicationUserDetect.h"

#include "engine/base/PerRun.h"
#include "framework/AppUpdateHelper.h"

namespace game {
namespace {

const engine::Registered<ApplicationUserDetect> registeredApplicationUserDetect;
engine::PerRun<engine::Ref<ApplicationUserDetect>> instance;

}  // namespace

ApplicationUserDetect* ApplicationUserDetect::Instance() {
  return instance->Get();
}

void ApplicationUserDetect::OnCreated() {
  *instance = this;
  const auto note = [](AppUpdateResultEnum result) {
    return [result] {
      if (Instance()) Instance()->appUpdateResult = result;
    };
  };
  framework::AppUpdateHelper::Instance().CheckUpdate(
      note(AppUpdateResultEnum::OptionalUpdate), note(AppUpdateResultEnum::ForceUpdate),
      note(AppUpdateResultEnum::Success), note(AppUpdateResultEnum::Fail), {});
}

}  // namespace game
