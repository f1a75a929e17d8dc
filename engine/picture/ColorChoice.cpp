#include "engine/picture/ColorChoice.h"

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

const Registered<ColorChoice> registeredColorChoice;

// Its own source: what can only be seen must not change what happens.
PerRun<Random> chance{[] { return Random(2); }};

}  // namespace

void ColorChoice::OnEnabled() {
  Model* model = Find<Model>();
  if (!model || Choices.empty()) return;
  model->Paint(Choices[static_cast<size_t>(chance->Range(0, static_cast<int>(Choices.size())))]);
}

}  // namespace engine
