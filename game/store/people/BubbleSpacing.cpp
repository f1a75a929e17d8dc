/*
 * Keeps the bubbles of customers legible by shifting them off each other and off the regions taken
 * by the player. Views join and leave a shared list; each step measures those that are seen,
 * spreads a copy of their places and hands every view the difference to its own place. The views
 * ease towards it, so the layout is worked out afresh while the motion stays smooth.
 */
#include "game/store/people/BubbleSpacing.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/ui/Clearing.h"
#include "game/store/people/CustomerUIView.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

constexpr int kRounds = 16;
constexpr float kGap = 4;
constexpr float kSpeed = 9;  // parts of the way a second

}  // namespace

struct BubbleSpacing::State {
  State() {
    // An ordinary layout is skipped while the frame is unseen; a glimpse steps regardless.
    engine::Frame::On(engine::FramePart::Layout) += engine::Callback<>::To<&BubbleSpacing::StepIfSeen>();
    engine::Frame::On(engine::FramePart::Glimpse) += engine::Callback<>::To<&BubbleSpacing::Step>();
  }

  std::vector<CustomerUIView*> views;
  double lastStep = 0;
  // Kept so that a frame needs no new memory.
  std::vector<CustomerUIView*> seen;
  std::vector<Bubble> bubbles;
  std::vector<Bubble> homes;
};

engine::PerRun<BubbleSpacing::State> BubbleSpacing::state;

void BubbleSpacing::Join(CustomerUIView& view) {
  state->views.push_back(&view);
}

void BubbleSpacing::Leave(CustomerUIView& view) {
  std::erase(state->views, &view);
}

void BubbleSpacing::StepIfSeen() {
  if (!engine::Frame::IsUnseen()) Step();
}

void BubbleSpacing::Step() {
  auto& [views, lastStep, seen, bubbles, homes] = *state;
  const double seconds = engine::Time::Now() - std::exchange(lastStep, engine::Time::Now());
  seen.clear();
  // From here on seen, homes and bubbles share their indices, which the last loop relies on.
  std::ranges::copy_if(views, std::back_inserter(seen), &CustomerUIView::IsSeen);
  homes.clear();
  std::ranges::transform(seen, std::back_inserter(homes), &CustomerUIView::Measure);
  bubbles = homes;
  if (!seen.empty()) Spread(bubbles, FindPlayer(seen.front()->canvas->ScaleFactor()));
  // At 60 frames a second this is about 0.14 of the way that is left.
  const float part = 1 - std::exp(-kSpeed * static_cast<float>(seconds));
  for (size_t i = 0; i < seen.size(); ++i) seen[i]->Shift(bubbles[i].place - homes[i].place, part);
}

// Those that he runs past don't hop aside for him.
std::vector<engine::Region> BubbleSpacing::FindPlayer(float scale) {
  const MainPlayerController* player = MainPlayerController::Instance();
  if (!player || player->IsMoving()) return {};
  std::vector<engine::Region> taken = engine::Clearing::Windows();
  // Brings the windows into the units of the canvas: at a scale of 2 an edge at 300 becomes 150.
  for (engine::Region& window : taken) window = {window.min / scale, window.max / scale};
  return taken;
}

void BubbleSpacing::Spread(std::vector<Bubble>& bubbles, const std::vector<engine::Region>& taken) {
  // Pushing one pair apart can press either into a third, so it takes several rounds. They are
  // limited, and a crowd may keep a small overlap.
  for (int round = 0; round < kRounds; ++round) {
    for (size_t i = 1; i < bubbles.size(); ++i) {
      for (size_t j = 0; j < i; ++j) {
        Bubble& one = bubbles[i];
        Bubble& other = bubbles[j];
        const glm::vec2 way = one.place - other.place;
        // Positive on both axes when the two are closer than the gap. For two of 144 by 70 that
        // lie 38 and 47 apart it is 110 and 27, so each moves 13.5 along y, the shorter way.
        const glm::vec2 overlap = (one.size + other.size) / 2.0f + kGap - glm::abs(way);
        if (overlap.x <= 0 || overlap.y <= 0) continue;
        const int axis = overlap.x < overlap.y ? 0 : 1;
        // Two at the very same height or side still part, since a way of 0 counts as positive.
        const float push = (way[axis] < 0 ? -overlap[axis] : overlap[axis]) / 2;
        one.place[axis] += push;
        other.place[axis] -= push;
      }
    }
    // Last in the round, so that pushes between bubbles don't have the final word over the taken
    // regions.
    for (Bubble& bubble : bubbles) StepOff(bubble, taken);
  }
}

// Rather up than aside, so that it stays over its customer, and never down, where it would hide him.
void BubbleSpacing::StepOff(Bubble& bubble, const std::vector<engine::Region>& taken) {
  // Room kept free below the bubble as well.
  constexpr glm::vec2 kTail{0, 14};
  // Going aside costs half as much again: 20 aside weighs 30, so 29 up is preferred.
  constexpr glm::vec2 kEffort{1.5f, 1};
  const glm::vec2 half = bubble.size / 2.0f;
  const auto isFree = [&](const glm::vec2& place) {
    const engine::Region region{place - half - kTail, place + half};
    return std::ranges::none_of(taken, [&](const engine::Region& other) { return other.Overlaps(region); });
  };
  const glm::vec2 home = bubble.place;
  if (isFree(home)) return;
  float least = std::numeric_limits<float>::max();
  for (const engine::Region& other : taken) {
    const glm::vec2 before = other.min - half - kGap;
    const glm::vec2 behind = other.max + half + kTail + kGap;
    // Left, right and above each region. A place must be free of all regions, not just this one;
    // if none is, the bubble stays where it was.
    for (const glm::vec2& place :
         {glm::vec2(before.x, home.y), glm::vec2(behind.x, home.y), glm::vec2(home.x, behind.y)}) {
      const float distance = glm::length((place - home) * kEffort);
      if (distance >= least || !isFree(place)) continue;
      least = distance;
      bubble.place = place;
    }
  }
}

}  // namespace game
