/*
 * Runs the parts of a frame in one fixed order and keeps the callbacks that others add to each
 * part. Destruction is carried out after the last update and World::Show, but before the scenes
 * step and before layout and drawing. Whether somebody watches or wants to quit is kept here too,
 * for whoever asks.
 */
#include "engine/scene/Frame.h"

#include <array>
#include <optional>

#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "engine/scene/FrameTask.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// Indexed by the value of FramePart, so the size must grow with that enumeration.
PerRun<std::array<CallbackList<>, 8>> parts;
PerRun<bool> isQuitAsked;
PerRun<std::optional<bool>> watched;  // none where nobody has said it, as in most tests

}  // namespace

CallbackList<>& Frame::On(FramePart part) {
  return (*parts)[static_cast<size_t>(part)];
}

void Frame::Run(double seconds) {
  Time::Advance(seconds);
  On(FramePart::Outside).Notify();
  World::RunStarts();
  for (int steps = Time::TakeFixedSteps(); steps > 0; --steps) {
    World::FixedUpdate();
    On(FramePart::Physics).Notify();
  }
  On(FramePart::Walking).Notify();
  World::Update();
  FrameTasks::Step();
  On(FramePart::Animation).Notify();
  World::LateUpdate();
  if (!IsUnseen()) World::Show();
  World::CarryOutDestruction();
  Scenes::Step();
  On(FramePart::Layout).Notify();
  On(FramePart::Picture).Notify();
  On(FramePart::Overlay).Notify();
}

void Frame::SetWatched(bool isWatched) {
  *watched = isWatched;
}

bool Frame::IsWatched() {
  return watched->value_or(false);
}

bool Frame::IsForEyes(bool isInSight, int rarely) {
  // True in each frame while nobody has said whether the game is watched. Otherwise what is out of
  // sight or unwatched gets its turn by frame number: with 10 for rarely, in frames 10, 20 and 30.
  // It must not be 0.
  return !*watched || (**watched && isInSight) || Time::Frame() % rarely == 0;
}

bool Frame::IsUnseen() {
  // Not the opposite of IsWatched: while nothing has been said, both are false.
  return !watched->value_or(true);
}

void Frame::Glimpse() {
  if (IsUnseen()) On(FramePart::Glimpse)();
}

void Frame::Quit() {
  *isQuitAsked = true;
}

bool Frame::IsQuitAsked() {
  return *isQuitAsked;
}

void Frame::End() {
  SetWatched(false);
  World::NotifyQuit();
  Scenes::CloseAll();
  Preferences::Flush();
  ResetStatics();
  Time::Reset();
}

}  // namespace engine
