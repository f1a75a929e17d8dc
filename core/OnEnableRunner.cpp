/*
 * Registers the component and starts its events in order, each on the active scene or on the
 * component itself.
 */
#include "core/OnEnableRunner.h"

namespace core {
namespace {

const engine::Registered<OnEnableRunner> registeredOnEnableRunner;

}  // namespace

void OnEnableRunner::Invoke(std::vector<DelayedEvent>& events) {
  for (DelayedEvent& event : events) {
    if (event.RunsGlobally) {
      event.TryInvokeOnActiveScene();
    } else {
      event.TryInvokeOn(*this);
    }
  }
}

}  // namespace core
