#pragma once

#include <optional>

namespace engine {

enum class Reachability { None, CarrierNetwork, LocalNetwork };

// Whether the device has a way into a network, which doesn't promise that anybody answers.
Reachability GetReachability();
inline bool IsOnline() {
  return GetReachability() != Reachability::None;
}

// Replaces the look at the device for this run; none brings it back.
void SetReachability(std::optional<Reachability> reachability);

}  // namespace engine
