#include "analytics/InternalPools.h"

#include <vector>

#include "engine/base/PerRun.h"

namespace analytics {
namespace {

struct State {
  std::vector<LogMap> available;
  bool isClosed = false;
};
engine::PerRun<State> state;

}  // namespace

LogMap InternalPools::GetMap(int cap) {
  if (state->available.empty()) return LogMap(core::HashMapParams(cap));
  LogMap map = std::move(state->available.back());
  state->available.pop_back();
  map.EnsureCapacity(cap);
  return map;
}

void InternalPools::Return(LogMap&& map) {
  if (state->isClosed || map.Count() == 0) return;
  map.Clear();
  state->available.push_back(std::move(map));
}

void InternalPools::Clear() {
  state->available = {};
  state->isClosed = true;
}

}  // namespace analytics
