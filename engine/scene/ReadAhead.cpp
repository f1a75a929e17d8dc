#include "engine/scene/ReadAhead.h"

#include <deque>
#include <unordered_set>

#include "engine/base/PerRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/scene/Workshop.h"

namespace engine {
namespace {

struct State {
  std::unordered_set<std::string> noted;
  std::deque<std::string> waiting;
};
PerRun<State> state;

}  // namespace

void ReadAhead::Note(const std::string& key) {
  if (state->noted.insert(key).second) state->waiting.push_back(key);
}

void ReadAhead::NoteScene(const std::string& name) {
  state->waiting.push_front("scenes/" + name + ".scene");
}

// What is wanted now waits for all that the workshop has to do, so that it must find it idle now and then.
void ReadAhead::Step() {
  constexpr int kFramesBetween = 4;
  auto& waiting = state->waiting;
  if (waiting.empty() || !Frame::IsWatched() || !Workshop::IsIdle() || Time::Frame() % kFramesBetween != 0) return;
  const std::string key = std::move(waiting.front());
  waiting.pop_front();
  try {
    key.ends_with(".scene") ? Blueprint::Get(key) : AssetForm<Blueprint>::Read(key);
  } catch (const ContentError&) {
    // Whoever wants it will hear of it.
  }
}

}  // namespace engine
