/*
 * Tells which kind of network the device has by going through its interfaces, and keeps the result
 * for a second. A value given through SetReachability comes before both the look and the kept
 * result.
 */
#include "engine/net/Reachability.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include <string_view>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

struct State {
  std::optional<Reachability> given;
  Reachability seen = Reachability::None;
  // Makes the first question look, whatever the clock says.
  double seenAt = -HUGE_VAL;
};
PerRun<State> state;

Reachability Look() {
  ifaddrs* list = nullptr;
  if (getifaddrs(&list) != 0) return Reachability::None;
  Reachability found = Reachability::None;
  for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
    // The loopback interface always leads back to the device, so it doesn't count.
    const bool isUp = (entry->ifa_flags & IFF_RUNNING) != 0 && (entry->ifa_flags & IFF_LOOPBACK) == 0;
    const int family = entry->ifa_addr ? entry->ifa_addr->sa_family : AF_UNSPEC;
    if (!isUp || (family != AF_INET && family != AF_INET6)) continue;
    const std::string_view name = entry->ifa_name;
    const bool isCarrier = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
    // A local network wins over a carrier in whichever order the system lists them.
    if (!isCarrier) found = Reachability::LocalNetwork;
    if (isCarrier && found == Reachability::None) found = Reachability::CarrierNetwork;
  }
  freeifaddrs(list);
  return found;
}

}  // namespace

Reachability GetReachability() {
  if (state->given) return *state->given;
  // Buttons ask in every frame, and a look takes longer than drawing them.
  const double now = Clock::RealSeconds();
  if (now - state->seenAt >= 1) {
    state->seen = Look();
    state->seenAt = now;
  }
  return state->seen;
}

void SetReachability(std::optional<Reachability> reachability) {
  state->given = reachability;
}

}  // namespace engine
