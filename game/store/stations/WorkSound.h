#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/FrameTask.h"
#include "engine/sound/Sound.h"

namespace game {

// What a machine or an animal lets everybody near it hear while it makes something. Its object has a
// SoundSource too.
class WorkSound : public engine::Component {
 public:
  engine::SoundClip Clip;
  float Every = 1;  // seconds, as its motion goes

  static auto Fields() { return engine::Fields<&WorkSound::Clip, &WorkSound::Every>(); }

  void OnEnabled() override;

 private:
  engine::FrameTask Sound();
  // 0 for whoever is too far away.
  float Loudness() const;
};

}  // namespace game
