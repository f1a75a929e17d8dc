#pragma once

#include <exception>

#include "engine/base/Log.h"

namespace game {

// Runs a step of the start. One that fails is logged, and doesn't keep the others from their turn.
template <class Step>
bool RunStartStep(const Step& step) {
  try {
    step();
    return true;
  } catch (const std::exception& failure) {
    engine::Log::Exception(failure);
    return false;
  }
}

}  // namespace game
