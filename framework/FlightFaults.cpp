/*
 * Keeps the faults already logged in a set for the run, so that a text is logged again only after
 * Forget.
 */
#include "framework/FlightFaults.h"

#include <set>

#include "engine/base/PerRun.h"
#include "framework/BvDebug.h"
#include "framework/FlightTableData.h"

namespace framework {
namespace {

engine::PerRun<std::set<std::string>> logged;

}  // namespace

void FlightFaults::Log(const std::string& fault) {
  if (logged->insert(fault).second) BvDebug::LogError(kFlightTag, fault);
}

void FlightFaults::Forget() {
  logged->clear();
}

}  // namespace framework
