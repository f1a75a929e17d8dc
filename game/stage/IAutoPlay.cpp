#include "game/stage/IAutoPlay.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<IAutoPlay>> current;

}  // namespace

IAutoPlay* IAutoPlay::Current() {
  return current->Get();
}

void IAutoPlay::SetCurrent(engine::Ref<IAutoPlay> autoPlay) {
  *current = std::move(autoPlay);
}

}  // namespace game
