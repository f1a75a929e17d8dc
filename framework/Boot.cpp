/*
 * Runs the start-up steps in order and keeps the list of services until MakeServices() is called.
 */
#include "framework/Boot.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "framework/CannotStart.h"
#include "framework/GlobalContext.h"

namespace framework {
namespace {

engine::PerRun<std::vector<Boot::Step>> services;

}  // namespace

Boot::Boot() : BeforeFirstScene{&GlobalContext::OnBeforeSceneLoadRuntimeMethod} {}

void Boot::Run() const {
  *services = Services;
  engine::Frame::On(engine::FramePart::Outside) += engine::Callback<>::To<&engine::Http::Step>();
  for (const auto* steps : {&CodeLoaded, &BeforeFirstScene}) {
    for (const Step step : *steps) {
      try {
        step();
      } catch (const CannotStart&) {
        // This one failure ends the start; after other exceptions the next step still runs.
        throw;
      } catch (const std::exception& failure) {
        engine::Log::Exception(failure);
      }
    }
  }
}

void Boot::MakeServices() {
  // Nothing is caught here, so a failing service ends the loop.
  for (const Step step : *services) step();
}

}  // namespace framework
