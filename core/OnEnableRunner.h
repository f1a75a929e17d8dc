#pragma once

#include <vector>

#include "core/DelayedEvent.h"
#include "core/Tomponent.h"

namespace core {

// Lets content say what happens when an object is switched on or off:
//
//   OnEnableRunner
//     WhenEnabled:
//       - IsEnabled=true Delay=0.5s
//         Actions:
//           - On=Lamp Do=ToggleSceneObject
//
// What is to come some time after it was switched off has to run globally.
class OnEnableRunner : public Tomponent {
 public:
  static constexpr bool kOnlyOne = true;

  std::vector<DelayedEvent> WhenEnabled;
  std::vector<DelayedEvent> WhenDisabled;
  static auto Fields() {
    return engine::Fields<&OnEnableRunner::WhenEnabled, &OnEnableRunner::WhenDisabled>();
  }

  void OnEnabled() override { Invoke(WhenEnabled); }
  void OnDisabled() override { Invoke(WhenDisabled); }

 private:
  void Invoke(std::vector<DelayedEvent>& events);
};

}  // namespace core
