#pragma once

#include <memory>

#include "engine/base/Object.h"

namespace engine {

class Component;
class SceneObject;

// The moments of all components. The loop calls these once a frame, in this order; between FixedUpdate and
// Update whoever walks, moves or simulates has its turn.
class World {
 public:
  // Start steps of everything that has not had its first frame.
  static void RunStarts();
  static void FixedUpdate();
  static void Update();
  static void LateUpdate();
  // What only eyes need, in frames that somebody may see and before a glimpse.
  static void Show();
  // Objects that were to be destroyed this frame go, disabled and destroyed steps first.
  static void CarryOutDestruction();

  // To every running component, in the order in which they began to run; of a pause in the opposite one.
  static void NotifyPause(bool isPaused);
  static void NotifyFocus(bool hasFocus);
  static void NotifyQuit();
  // To every component of the active object of that name which has such a handler; false when nobody heard
  // it.
  static bool SendMessage(std::string_view objectName, std::string_view handler, const std::string& text);

  // Running components that are a `T`, in the order in which they began to run.
  template <class T, class Visitor>
  static void Visit(const Visitor& visit);

 private:
  friend class Component;
  friend class SceneObject;
  friend class Scenes;

  static void Join(Component& component);
  static void Leave(Component& component);
  static void Condemn(Object& object, double gameTime);
  static void Bury(Object* object);
  static void TakeAlong(Object& gone);
  // Running components of every class for one of which the question holds, in the order in which they began
  // to run. A class is a `T` or it isn't, so one of them answers for all.
  using Question = bool (*)(Component* example);
  static std::vector<Component*> FindRunning(Question isWanted);
};

}  // namespace engine

#include "engine/scene/Component.h"

namespace engine {

template <class T, class Visitor>
void World::Visit(const Visitor& visit) {
  const auto isWanted = [](Component* example) { return dynamic_cast<T*>(example) != nullptr; };
  for (Component* component : FindRunning(isWanted)) {
    if (component->IsRunning()) visit(dynamic_cast<T&>(*component));
  }
}

}  // namespace engine
