#include "engine/picture/Particles.h"

#include <glm/gtc/constants.hpp>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/picture/Picture.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/shapes/Palette.h"
#include "engine/scene/Content.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

const Registered<Particles> registeredParticles;

// Its own source: what can only be seen must not change what happens.
PerRun<Random> chance{[] { return Random(1); }};

float Around(float value, float part = 0.25f) {
  return value * chance->Range(1 - part, 1 + part);
}

}  // namespace

void Particles::OnEnabled() {
  colors_.clear();
  for (const std::string& name : Colors) {
    const auto paint = Palette::Find(name);
    if (!paint)
      throw ContentError("palette", 1,
                         "there is no colour \"" + name + "\", which " + Owner().Path() + " asks for");
    colors_.push_back(PackColor(paint->color.r, paint->color.g, paint->color.b, 1));
  }
  Picture::Add(*this);
  if (StartsAlone) Play();
}

void Particles::OnDisabled() {
  Picture::Remove(*this);
  isEmitting_ = false;
  flying_.clear();
}

void Particles::Play() {
  isEmitting_ = true;
  played_ = 0;
  due_ = 0;
  Emit(Burst);
}

void Particles::Stop() {
  isEmitting_ = false;
}

void Particles::OnLateUpdate() {
  const float seconds = Time::Delta();
  for (Flying& one : flying_) {
    one.age += seconds;
    one.speed.y -= Gravity * seconds;
    one.speed *= std::max(1 - Drag * seconds, 0.0f);
    one.place += one.speed * seconds;
  }
  std::erase_if(flying_, [](const Flying& one) { return one.age >= one.life; });
  if (!isEmitting_) return;
  due_ += Rate * seconds;
  Emit(static_cast<int>(due_));
  due_ -= std::floor(due_);
  played_ += seconds;
  const bool isOver = Duration > 0 ? played_ >= Duration : Rate <= 0;
  if (isOver) Stop();
}

void Particles::Emit(int count) {
  if (colors_.empty()) return;
  const glm::mat4& matrix = Owner().Matrix();
  for (int i = 0; i < count; ++i) {
    const auto somewhere = [] { return chance->Range(-0.5f, 0.5f); };
    const float aside = glm::radians(Spread) * std::sqrt(chance->Value());
    const float around = chance->Range(0.0f, glm::two_pi<float>());
    const glm::vec3 direction(std::sin(aside) * std::cos(around), std::cos(aside),
                              std::sin(aside) * std::sin(around));
    flying_.push_back(
        {.place = Owner().ToWorld(Room * glm::vec3(somewhere(), somewhere(), somewhere())),
         .speed = glm::mat3(matrix) * direction * Around(Speed),
         .age = 0,
         .life = Around(Life),
         .size = Around(1),
         .turn = around,
         .color = colors_[static_cast<size_t>(chance->Range(0, static_cast<int>(colors_.size())))]});
  }
}

}  // namespace engine
