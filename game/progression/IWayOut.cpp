/*
 * Keeps one shared reference to the way out, which is handed out as a plain pointer.
 */
#include "game/progression/IWayOut.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<IWayOut>> current;

}  // namespace

IWayOut* IWayOut::Current() {
  return current->Get();
}

void IWayOut::SetCurrent(engine::Ref<IWayOut> wayOut) {
  *current = std::move(wayOut);
}

}  // namespace game
