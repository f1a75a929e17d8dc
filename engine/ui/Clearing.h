#pragma once

#include <limits>
#include <vector>

#include "engine/ui/RectPart.h"

namespace engine {

// A widget that stays readable: what stands over the world fades before it gets below it.
class Clearing : public RectPart {
 public:
  float Leaves = 0;  // how much of the sign is still seen there
  // Only signs fade that are so many times smaller: for one that grows for whoever reads it.
  float Outgrows = 0;

  static auto Fields() { return engine::Fields<&Clearing::Leaves, &Clearing::Outgrows>(); }

  // Nothing has to make way for those that aren't shown in it.
  static void BeginPicture();

  // How much is to be seen of something there of that scale, from 0 to 1; without one, no sign outgrows it.
  static float Openness(const Region& onScreen, float scale = std::numeric_limits<float>::max());

  // The same below one thing of that scale there.
  static float OpennessBelow(const Region& cover, float coverScale, const Region& onScreen);

  // How far a sign there has to move to be read beside the buttons at the left and right edge of the screen.
  // It slides along with its place, and out below them when that leaves the screen.
  static glm::vec2 WayBeside(const Region& onScreen);

  // Where signs let things of the world be seen, such as the player's face, as it is on the screen now.
  static std::vector<Region> Windows();

  void Enter(RectScope& scope) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Region RegionIn(const RectScope& scope) const;

  Region Taken() const;

  Region taken_;  // on the screen, when it was shown last
  size_t picture_ = 0;
  float scale_ = 1;
};

}  // namespace engine
