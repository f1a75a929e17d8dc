/*
 * Creates the root object, starts the downloads and services from it, and keeps the flags of the
 * run that the static questions read. The boot makes the object, OnCreated registers it and starts
 * the downloads, and OnStart makes the services in a frame task that announces readiness one frame
 * later.
 */
#include "framework/GlobalContext.h"

#include <locale>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "framework/Boot.h"
#include "framework/CrossPromoFlightTable.h"
#include "framework/FlightHelper.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

struct State {
  engine::Ref<GlobalContext> instance;
  bool isFirstLaunch = false;
  bool isAppLaunched = false;
  bool isReady = false;
  bool isInBackground = false;
};
engine::PerRun<State> state;

engine::PerRun<EnvironmentVariables> environment(&EnvironmentVariables::Load);

engine::PerRun<FlightHelper> flight;

}  // namespace

GlobalContext* GlobalContext::Instance() {
  return state->instance.Get();
}
EnvironmentVariables& GlobalContext::Environment() {
  return *environment;
}
FlightHelper& GlobalContext::Flight() {
  return *flight;
}
bool GlobalContext::IsAppLaunched() {
  return state->isAppLaunched;
}
bool GlobalContext::IsGlobalContextReady() {
  return state->isReady;
}
bool GlobalContext::IsInBackground() {
  return state->isInBackground;
}

bool GlobalContext::IsFirstLaunch() {
  // The key is written at the first question, so a second one in the same run finds it and relies
  // on the flag. A later run finds the key too, but its flag is still false.
  if (!engine::Preferences::Has(SaveKeys::IS_FIRST_LAUNCH)) {
    engine::Preferences::SetInt(SaveKeys::IS_FIRST_LAUNCH, 1);
    state->isFirstLaunch = true;
  }
  return state->isFirstLaunch;
}

void GlobalContext::OnBeforeSceneLoadRuntimeMethod() {
  engine::SceneObject::Create("Global Context").Add<GlobalContext>();
  // Streams made from now on write 1.5 with a point, whatever the language of the device.
  std::locale::global(std::locale::classic());
}

void GlobalContext::OnCreated() {
  // A second root removes itself before it can replace the first or start the downloads again.
  if (Instance()) {
    engine::SceneObject::DestroyNow(*this);
    return;
  }
  // HttpRequest starts its tasks on Instance(), so this has to be set before anything below sends
  // a request.
  state->instance = this;
  Owner().SurviveSceneLoads();
  if (Environment().enableNeverSleep) engine::Device::Current().staysAwake = true;
  receiverAnchor_ = &engine::SceneObject::Create("CorvexReceiver", &Owner());
  Flight().DownloadFlight();
  if (Environment().enableCrossPromoHelper) CrossPromoFlightTable::Instance().DownloadFlight();
}

void GlobalContext::OnStart() {
  StartTask(MakeServices());
}

engine::FrameTask GlobalContext::MakeServices() {
  Boot::MakeServices();
  co_await engine::NextFrame();
  EventCenter::PostEvent<OnGlobalContextReadyEvent>();
  state->isReady = true;
}

void GlobalContext::OnPause(bool isPaused) {
  state->isInBackground = isPaused;
  EventCenter::PostEvent(OnApplicationPauseEvent{.isPaused = isPaused});
  // Set after the event, so that a listener can tell the launch, where IsAppLaunched() is still
  // false, from a return out of a pause.
  if (!isPaused) state->isAppLaunched = true;
}

void GlobalContext::OnQuit() {
  EventCenter::PostEvent<OnApplicationQuitEvent>();
}

}  // namespace framework
