#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/base/Curve.h"

// What motions that are written out in frame tasks have in common.

namespace engine {

// A flight from one place to another that rises over the straight way: `t` from 0 to 1.
struct Arc {
  glm::vec3 from{0};
  glm::vec3 to{0};
  float height = 2;
  Curve shape{{0, 0, 0, 4}, {0.5f, 1, 0, 0}, {1, 0, -4, 0}};  // as thrown, by default

  glm::vec3 At(float t) const {
    return glm::mix(from, to, glm::clamp(t, 0.0f, 1.0f)) + glm::vec3(0, height * shape.At(t), 0);
  }
};

// Swings to where it is told to be and settles there, the same at any frame rate.
template <class Point>
struct Spring {
  Point value{};
  Point target{};
  float frequency = 4;   // swings a second
  float damping = 0.5f;  // 0 swings for ever, 1 doesn't overshoot
  Point velocity{};

  void Step(float seconds) {
    const float pull = frequency * glm::two_pi<float>();
    const float fall = pull * damping;
    const float swing = pull * std::sqrt(std::max(1 - damping * damping, 1e-4f));
    const float rest = std::exp(-fall * seconds);
    const float cosine = std::cos(swing * seconds);
    const float sine = std::sin(swing * seconds) / swing;
    const Point away = value - target;
    const Point push = velocity + away * fall;
    value = target + (away * cosine + push * sine) * rest;
    velocity = (push * cosine - away * (swing * swing * sine)) * rest - (value - target) * fall;
  }
  bool IsSettled(float tolerance = 1e-3f) const {
    return glm::length(value - target) < tolerance && glm::length(velocity) < tolerance * frequency;
  }
};

}  // namespace engine
