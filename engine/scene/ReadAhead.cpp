#include "engine/scene/ReadAhead.h"

#include <deque>
#include <sstream>
#include <unordered_set>

#include "engine/base/PerRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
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
  const std::string file = "scenes/" + name + ".scene";
  if (!Content::Exists(file)) return;
  state->waiting.push_front(file);
  std::istringstream words(Content::Read(file));
  for (std::string word; words >> word;) {  // its templates first, each in a frame of its own
    if (word == "from" && words >> word && state->noted.insert(word).second) state->waiting.push_front(word);
  }
}

// What is wanted now had its turn when the workshop was idle.
void ReadAhead::Step() {
  auto& waiting = state->waiting;
  if (waiting.empty() || !Frame::IsWatched() || !Workshop::IsIdle()) return;
  const std::string key = std::move(waiting.front());
  waiting.pop_front();
  try {
    key.ends_with(".scene") ? Blueprint::Get(key) : AssetForm<Blueprint>::Read(key);
  } catch (const ContentError&) {
    // Whoever wants it will hear of it.
  }
}

}  // namespace engine
