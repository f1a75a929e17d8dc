#pragma once

#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/WrittenTypes.h"
#include "engine/scene/Component.h"

namespace engine {

enum class ParticleLook : uint8_t { Puff, Spark, Coin, Leaf, Paper, Heart, Rain };

// Throws small things into the air: smoke, sparkles, coins, leaves, rain. They start within `Room` around its
// object and fly along its up direction.
class Particles : public Component {
 public:
  static constexpr bool kIsForEyes = true;

  ParticleLook Look = ParticleLook::Puff;
  std::vector<std::string> Colors{"white"};  // of the palette; each takes one
  float Rate = 0;                            // how many a second, while it plays
  int Burst = 0;                             // and how many at once when it begins
  float Duration = 0;                        // how long it goes on; 0 without an end
  bool StartsAlone = true;                   // plays as soon as it is enabled
  glm::vec3 Room{0};
  float Life = 0.6f;  // all of these differ a little from one to the next
  float Speed = 2;
  float Spread = 30;  // in degrees away from the up direction
  float Gravity = 0;
  float Drag = 1;
  float Size = 0.25f;
  float EndSize = 0.4f;  // grows or shrinks to this

  static auto Fields() {
    return engine::Fields<&Particles::Look, &Particles::Colors, &Particles::Rate, &Particles::Burst,
                          &Particles::Duration, &Particles::StartsAlone, &Particles::Room, &Particles::Life,
                          &Particles::Speed, &Particles::Spread, &Particles::Gravity, &Particles::Drag,
                          &Particles::Size, &Particles::EndSize>();
  }
  static HandlerList Handlers() { return engine::Handlers<&Particles::Play, &Particles::Stop>(); }

  Particles();

  // From the beginning.
  void Play();
  // Those in the air fly on.
  void Stop();
  // Also while some are still in the air.
  bool IsPlaying() const { return isEmitting_ || !flying_.empty(); }

  struct Flying {
    glm::vec3 place;
    glm::vec3 speed;
    float age;
    float life;
    float size;
    float turn;
    uint32_t color;
  };
  const std::vector<Flying>& InTheAir();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  // Smoke without an end doesn't move while nobody watches, but is there as soon as somebody looks.
  void CatchUp();
  void Fly(float seconds);
  void Emit(int count);

  Random chance_;
  std::vector<Flying> flying_;
  std::vector<uint32_t> colors_;
  bool isEmitting_ = false;
  float played_ = 0;
  float unseen_ = 0;  // seconds in which it didn't move yet
  float due_ = 0;     // the part of the next one that has come together
};

}  // namespace engine
