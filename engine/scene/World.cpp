/*
 * Runs the steps of components and destroys what was condemned. Join files a component under its
 * type and in the Moments its type has steps for, and Leave undoes this; the steps of a Moment
 * reach it only after RunStarts has marked it as started. Destruction goes in stages: Condemn
 * notes an id and a time, CarryOutDestruction destroys what is due, Bury takes ownership of what
 * has gone, and FreeMemory gives back the memory from `forgotten`.
 */
#include "engine/scene/World.h"

#include <algorithm>
#include <deque>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

// Components that share a moment, ordered by their classes' order and then by when they joined. They may join
// and leave while the moment runs. Who joins has its first turn in the next frame, after its start step.
class Moment {
 public:
  void Add(Component* component) {
    // Inserting now would shift the components under the index in Run, so newcomers wait in
    // added_.
    if (isRunning_) {
      added_.push_back(component);
      return;
    }
    const int order = component->GetType().order;
    // The place is behind all of the same order: among 0, 5, 5, 10 a new 5 goes before the 10.
    const auto place = std::ranges::upper_bound(components_, order, {}, [](const Component* other) {
      return other ? other->GetType().order : INT32_MIN;
    });
    components_.insert(components_.end() == place ? components_.end() : place, component);
  }

  void Remove(const Component* component) {
    // One that joined during this run stands only here and must not be added after it has left.
    std::erase(added_, component);
    const auto place = std::ranges::find(components_, component);
    if (place == components_.end()) return;
    // Erasing now would make Run skip the component that follows, so the place is emptied and
    // closed up later.
    if (isRunning_) {
      *place = nullptr;
      hasGaps_ = true;
    } else {
      components_.erase(place);
    }
  }

  template <class Call>
  void Run(const Call& call) {
    isRunning_ = true;
    for (size_t i = 0; i < components_.size(); ++i) {
      if (components_[i]) Guard(*components_[i], call);
    }
    // Lowered first, or Add would only queue the newcomers again. The gaps go before they are
    // added, because the search in Add needs a sorted list.
    isRunning_ = false;
    if (std::exchange(hasGaps_, false)) std::erase(components_, nullptr);
    for (Component* component : std::exchange(added_, {})) Add(component);
  }

  const std::vector<Component*>& All() const { return components_; }

  // A failure ends that component's moment only.
  template <class Call>
  static void Guard(Component& component, const Call& call) {
    try {
      call(component);
    } catch (const std::exception& failure) {
      Log::Exception(failure, &component);
    }
  }

 private:
  std::vector<Component*> components_;
  std::vector<Component*> added_;
  bool isRunning_ = false;
  bool hasGaps_ = false;
};

// Holds an id instead of a pointer, since the object may be gone before its time comes.
struct Condemned {
  Object::Id id;
  double gameTime;
};

// The turn stands first, so sorting puts components in the order in which they joined.
struct Running {
  uint64_t turn;
  Component* component;

  auto operator<=>(const Running&) const = default;
};

enum class Reply : uint8_t { Unknown, No, Yes };

struct State {
  State() { Frame::On(FramePart::Glimpse) += Callback<>::To<&World::Show>(); }

  std::vector<std::vector<Running>> classes;                             // by the numbers of their types
  std::unordered_map<bool (*)(Component*), std::vector<Reply>> answers;  // to what was asked about them
  uint64_t lastTurn = 0;
  std::vector<Ref<Component>> unstarted;
  Moment fixedUpdate;
  Moment update;
  Moment lateUpdate;
  Moment seen;
  std::vector<Condemned> condemned;
  std::vector<std::unique_ptr<Object>> buried;
  std::deque<std::unique_ptr<Object>> forgotten;  // nobody will look at them any more
};

PerRun<State> state;

template <class Call>
void ForAllRunning(const Call& call) {
  World::Visit<Component>([&](Component& component) { Moment::Guard(component, call); });
}

// That of a whole scene takes longer than a frame has. While somebody watches, some of it has to wait.
void FreeMemory() {
  constexpr size_t kMostInAFrame = 500;
  auto& forgotten = state->forgotten;
  // While watched, 1200 objects take three calls: 500, 500 and 200. Otherwise one call frees them
  // all.
  size_t count = Frame::IsWatched() ? kMostInAFrame : forgotten.size();
  for (; count > 0 && !forgotten.empty(); --count) forgotten.pop_front();
}

}  // namespace

void World::Join(Component& component) {
  const ComponentType& type = component.GetType();
  // Turns only grow, so appending keeps the list of each type sorted, which Leave relies on. Who
  // joins again gets a new turn and goes last.
  component.turn_ = ++state->lastTurn;
  if (type.number >= state->classes.size()) state->classes.resize(type.number + 1);
  state->classes[type.number].push_back({component.turn_, &component});
  if (type.hasFixedUpdate) state->fixedUpdate.Add(&component);
  if (type.hasUpdate) state->update.Add(&component);
  if (type.hasLateUpdate) state->lateUpdate.Add(&component);
  if (type.hasSeen) state->seen.Add(&component);
  if (!component.isStarted_) state->unstarted.push_back(&component);
}

void World::Leave(Component& component) {
  const ComponentType& type = component.GetType();
  std::vector<Running>& alike = state->classes[type.number];
  // Expects a component that has joined; the search result is not checked.
  alike.erase(std::ranges::lower_bound(alike, component.turn_, {}, &Running::turn));
  if (type.hasFixedUpdate) state->fixedUpdate.Remove(&component);
  if (type.hasUpdate) state->update.Remove(&component);
  if (type.hasLateUpdate) state->lateUpdate.Remove(&component);
  if (type.hasSeen) state->seen.Remove(&component);
}

// The question is put once for each type, to its first running component, and the reply is kept.
// It must therefore depend on the type alone.
std::vector<Component*> World::FindRunning(Question isWanted) {
  std::vector<Running> found;
  std::vector<Reply>& answers = state->answers[isWanted];
  answers.resize(state->classes.size());
  for (size_t i = 0; i < answers.size(); ++i) {
    const std::vector<Running>& alike = state->classes[i];
    // A type with nobody running stays Unknown until there is somebody to ask.
    if (answers[i] == Reply::No || alike.empty()) continue;
    if (answers[i] == Reply::Unknown) answers[i] = isWanted(alike.front().component) ? Reply::Yes : Reply::No;
    if (answers[i] == Reply::Yes) found.insert(found.end(), alike.begin(), alike.end());
  }
  // Types were gathered one after the other: turns 1, 4 of one and 2 of another become 1, 2, 4.
  std::ranges::sort(found);
  std::vector<Component*> components;
  for (const Running& running : found) components.push_back(running.component);
  return components;
}

void World::RunStarts() {
  // What a start step makes is started before the same first frame.
  while (!state->unstarted.empty()) {
    for (const Ref<Component>& component : std::exchange(state->unstarted, {})) {
      // One that is not running now is dropped; Join queues it again, as it is still not started.
      // The last test catches those queued twice.
      if (!component || !component->IsRunning() || component->isStarted_) continue;
      // Set before the call, so a start step that fails is not run again.
      component->isStarted_ = true;
      Moment::Guard(*component, [](Component& starting) { starting.OnStart(); });
    }
  }
}

void World::FixedUpdate() {
  state->fixedUpdate.Run([](Component& component) {
    if (component.isStarted_) component.OnFixedUpdate();
  });
}

void World::Update() {
  state->update.Run([](Component& component) {
    if (component.isStarted_) component.OnUpdate();
  });
}

void World::LateUpdate() {
  state->lateUpdate.Run([](Component& component) {
    if (component.isStarted_) component.OnLateUpdate();
  });
}

void World::Show() {
  state->seen.Run([](Component& component) {
    if (component.isStarted_) component.OnSeen();
  });
}

void World::Condemn(Object& object, double gameTime) {
  state->condemned.push_back({object.GetId(), gameTime});
}

void World::Bury(Object* object) {
  state->buried.emplace_back(object);
}

void World::CarryOutDestruction() {
  // Destroyed steps may condemn others; those go in the same frame.
  for (size_t i = 0; i < state->condemned.size();) {
    const Condemned next = state->condemned[i];
    if (next.gameTime > Time::Now()) {
      ++i;
      continue;
    }
    // Taken off before anything is destroyed, as destroyed steps may change the list. The search
    // then begins anew from the front.
    state->condemned.erase(state->condemned.begin() + static_cast<std::ptrdiff_t>(i));
    // If the object has gone already, both casts give null and the entry is just dropped.
    Object* object = Object::Find(next.id);
    if (auto* sceneObject = dynamic_cast<SceneObject*>(object)) {
      sceneObject->DestroyNow();
    } else if (auto* component = dynamic_cast<Component*>(object)) {
      SceneObject::DestroyNow(*component);
    }
    i = 0;
  }
  while (!state->buried.empty()) {
    // Repeats until a pass buries nothing more: one object that takes two along makes 1 into 3,
    // and a second pass over the 3 ends it.
    for (size_t known = 0; known != state->buried.size();) {
      known = state->buried.size();
      for (size_t i = 0; i < known; ++i) TakeAlong(*state->buried[i]);
    }
    // Ownership moves on only now, when all that hung on these objects has been destroyed too.
    std::ranges::move(std::exchange(state->buried, {}), std::back_inserter(state->forgotten));
    FreeMemory();
  }
}

// Whatever was put on, below or into something that had gone already goes after it.
void World::TakeAlong(Object& gone) {
  if (dynamic_cast<Component*>(&gone)) return;  // most are
  if (auto* object = dynamic_cast<SceneObject*>(&gone)) {
    for (Component* component : std::vector(object->components_)) SceneObject::DestroyNow(*component);
    for (SceneObject* child : std::vector(object->children_)) {
      // Steps run for earlier children may have moved this one to another parent, and then it
      // stays.
      if (child->parent_ == object) child->DestroyNow();
    }
  } else if (auto* scene = dynamic_cast<Scene*>(&gone)) {
    for (SceneObject* root : std::vector(scene->Roots())) root->DestroyNow();
  }
}

void World::NotifyPause(bool isPaused) {
  std::vector<Component*> components;
  Visit<Component>([&](Component& component) { components.push_back(&component); });
  // What was there first hears last that the game leaves: it keeps and sends what the others tell.
  if (isPaused) std::ranges::reverse(components);
  for (Component* component : components) {
    // An earlier component may have stopped this one in its own pause step.
    if (!component->IsRunning()) continue;
    Moment::Guard(*component, [=](Component& running) { running.OnPause(isPaused); });
  }
}

void World::NotifyFocus(bool hasFocus) {
  ForAllRunning([=](Component& component) { component.OnFocus(hasFocus); });
}

void World::NotifyQuit() {
  ForAllRunning([](Component& component) { component.OnQuit(); });
}

// Reaches the running components of every object with that name, even after one has answered. A
// handler that throws is logged and does not count as having heard.
bool World::SendMessage(std::string_view objectName, std::string_view handler, const std::string& text) {
  bool isHeard = false;
  ForAllRunning([&](Component& component) {
    if (component.Owner().Name == objectName) isHeard |= component.Call(handler, text);
  });
  return isHeard;
}

}  // namespace engine
