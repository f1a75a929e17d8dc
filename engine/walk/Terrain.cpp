/*
 * Keeps the list of terrain parts, the stretches of ground that changed, and a grid of the blocks.
 * Parts enter and leave as their components are enabled and disabled; whoever asks goes through
 * Now, which follows moving parts once a frame and sorts the grid anew only when needed.
 */
#include "engine/walk/Terrain.h"

#include "engine/scene/Time.h"

namespace engine {

PerRun<Terrain::State> Terrain::state;

bool Terrain::IsBlock(TerrainKind kind) {
  return kind == TerrainKind::Wall || kind == TerrainKind::Obstacle;
}

void TerrainPart::OnEnabled() {
  const KnownFootprint footprint(*this);
  Terrain::state->parts.push_back({this, GetKind(), footprint, footprint.Get()});
  Terrain::state->changes.push_back(footprint.Get().Bounds());
  Terrain::state->hasOldBlocks = true;
}

void TerrainPart::OnDisabled() {
  auto& parts = Terrain::state->parts;
  const auto part = std::ranges::find(parts, this, &Terrain::Part::component);
  // The settled footprint, not the present one, is what the changes have told of so far.
  Terrain::state->changes.push_back(part->settled.Bounds());
  Terrain::state->hasOldBlocks = true;
  parts.erase(part);
}

Terrain::State& Terrain::Now() {
  State& now = *state;
  if (now.frame != Time::Frame()) {
    now.frame = Time::Frame();
    FollowParts(now);
  }
  // After FollowParts, which may mark the blocks as old. The grid holds indices into the parts, so
  // adding or erasing one also calls for sorting.
  if (std::exchange(now.hasOldBlocks, false)) SortBlocks(now);
  return now;
}

void Terrain::FollowParts(State& state) {
  for (Part& part : state.parts) {
    const bool wasMoving = std::exchange(part.isMoving, part.footprint.Follow());
    if (part.isMoving) {
      state.hasOldBlocks |= IsBlock(part.kind);
    } else if (wasMoving && part.footprint.Get() != part.settled) {
      // Both places changed: the one it left and the one it came to.
      state.changes.push_back(part.settled.Bounds());
      state.changes.push_back(part.footprint.Get().Bounds());
      part.settled = part.footprint.Get();
    }
  }
}

void Terrain::SortBlocks(State& state) {
  state.blocks.Clear();
  for (size_t i = 0; i < state.parts.size(); ++i) {
    const Part& part = state.parts[i];
    if (!IsBlock(part.kind)) continue;
    state.blocks.Add(part.footprint.Get().Bounds().Widened(kReach), static_cast<int>(i));
  }
  state.blocks.Sort();
}

}  // namespace engine
