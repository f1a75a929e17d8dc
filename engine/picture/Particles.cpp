/*
 * Moves small flying things for one component, step by step on the processor. A late update only
 * adds the frame's time to `unseen_`; CatchUp then turns that time into short steps of Fly, which
 * moves what is in the air, drops what is too old and emits more. InTheAir catches up before it
 * hands out the list, so a reader gets the present state even after updates that were put off.
 */
#include "engine/picture/Particles.h"

#include <glm/gtc/constants.hpp>

#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/picture/Picture.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/shapes/Palette.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

const Registered<Particles> registeredParticles;

constexpr float kSpread = 0.25f;  // by which part their values differ at most

uint64_t NextSeed() {
  static PerRun<uint64_t> seed;
  return ++*seed;
}

}  // namespace

// A source for each: what can only be seen must not change what happens, such as how long the view waits for
// others of them.
Particles::Particles() : chance_(NextSeed()) {}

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
  unseen_ = 0;
  Emit(Burst);
}

void Particles::Stop() {
  CatchUp();
  isEmitting_ = false;
}

void Particles::OnLateUpdate() {
  unseen_ += Time::Delta();
  const bool isEndless = isEmitting_ && Duration <= 0 && Rate > 0;
  // Whatever has an end must go on unwatched too, because IsPlaying doesn't catch up and would
  // stay true.
  if (Frame::IsWatched() || !isEndless) CatchUp();
}

const std::vector<Particles::Flying>& Particles::InTheAir() {
  CatchUp();
  return flying_;
}

void Particles::CatchUp() {
  constexpr float kLongestStep = 0.05f;
  const float longestLife = Life * (1 + kSpread);  // what began to fly before that is gone
  // However long nobody looked, the work is bounded: Life 0.6 gives a longest life of 0.75, so at
  // most 0.8 seconds are made up, in about 16 steps.
  for (float left = std::min(unseen_, longestLife + kLongestStep); left > 0; left -= kLongestStep) {
    Fly(std::min(left, kLongestStep));
  }
  unseen_ = 0;
}

void Particles::Fly(float seconds) {
  for (Flying& one : flying_) {
    one.age += seconds;
    one.speed.y -= Gravity * seconds;
    // The lower limit keeps a strong drag from turning the speed round.
    one.speed *= std::max(1 - Drag * seconds, 0.0f);
    one.place += one.speed * seconds;
  }
  std::erase_if(flying_, [](const Flying& one) { return one.age >= one.life; });
  if (!isEmitting_) return;
  // With Rate 30 a step of 0.05 brings 1.5: one is emitted, 0.5 stays due, and the next step emits
  // two.
  due_ += Rate * seconds;
  Emit(static_cast<int>(due_));
  due_ -= std::floor(due_);
  played_ += seconds;
  // Without Duration and Rate there is only the burst, so emitting ends with the first step.
  const bool isOver = Duration > 0 ? played_ >= Duration : Rate <= 0;
  isEmitting_ = !isOver;
}

void Particles::Emit(int count) {
  if (colors_.empty()) return;
  const glm::mat4& matrix = Owner().Matrix();
  const auto around = [this](float value) { return value * chance_.Range(1 - kSpread, 1 + kSpread); };
  for (int i = 0; i < count; ++i) {
    const auto somewhere = [this] { return chance_.Range(-0.5f, 0.5f); };
    // The root keeps them from crowding around the axis, since the rings further out have more
    // room.
    const float aside = glm::radians(Spread) * std::sqrt(chance_.Value());
    const float turn = chance_.Range(0.0f, glm::two_pi<float>());
    const glm::vec3 direction(std::sin(aside) * std::cos(turn), std::cos(aside),
                              std::sin(aside) * std::sin(turn));
    flying_.push_back(
        {.place = Owner().ToWorld(Room * glm::vec3(somewhere(), somewhere(), somewhere())),
         .speed = glm::mat3(matrix) * direction * around(Speed),
         .age = 0,
         .life = around(Life),
         .size = around(1),
         .turn = turn,
         .color = colors_[static_cast<size_t>(chance_.Range(0, static_cast<int>(colors_.size())))]});
  }
}

}  // namespace engine
