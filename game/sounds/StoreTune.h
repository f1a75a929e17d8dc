#pragma once

#include "engine/sound/SoundSource.h"

namespace game {

// What is heard in a store from the moment one enters it.
class StoreTune : public engine::Component {
 public:
  engine::SoundClip Clip;

  static auto Fields() { return engine::Fields<&StoreTune::Clip>(); }

  void OnStart() override;
};

}  // namespace game
