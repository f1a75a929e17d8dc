#include "engine/ui/Fingers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

// A finger that trembles this much, in parts of the screen's height, still means a press.
constexpr float kTremble = 0.012f;

// The nearest object, at or above, that has a running component of that kind.
template <class Receiver>
SceneObject* FindReceiver(const Widget* widget) {
  for (SceneObject* object = widget ? &widget->Owner() : nullptr; object; object = object->Parent()) {
    for (Component* component : object->Components()) {
      if (component->IsRunning() && dynamic_cast<Receiver*>(component)) return object;
    }
  }
  return nullptr;
}

// All of them are told, whatever one of them does.
template <class Receiver, class Call>
void TellAll(const Ref<SceneObject>& object, const Call& call) {
  if (!object) return;
  std::vector<Ref<Component>> components;
  for (Component* component : object->Components()) components.push_back(component);
  for (const Ref<Component>& component : components) {
    auto* receiver = component && component->IsRunning() ? dynamic_cast<Receiver*>(component.Get()) : nullptr;
    if (!receiver) continue;
    try {
      call(*receiver);
    } catch (const std::exception& failure) {
      Log::Exception(failure, component.Get());
    }
  }
}

}  // namespace

Fingers::Finger* Fingers::Find(int64_t finger) {
  for (Finger& known : fingers_) {
    if (known.touch.finger == finger && known.touch.phase < TouchPhase::Ended) return &known;
  }
  return nullptr;
}

void Fingers::Tell(const Finger& finger) {
  if (finger.isFirst) Input::OnTouch().Notify(Touch(finger.touch));
}

void Fingers::Begin(int64_t id, const glm::vec2& position) {
  if (Find(id)) return;
  const Widget* widget = Interface::FindAt(position);
  const Touch touch{id, position, position, TouchPhase::Began, widget != nullptr};
  const bool isAlone = std::ranges::none_of(
      fingers_, [](const Finger& other) { return other.touch.phase < TouchPhase::Ended; });
  if (isAlone) {
    for (Finger& gone : fingers_) gone.isFirst = false;
  }
  const Finger finger{.touch = touch,
                      .pressed = FindReceiver<IPressable>(widget),
                      .dragged = FindReceiver<IDraggable>(widget),
                      .isFirst = isAlone};
  fingers_.push_back(finger);
  TellAll<IPressable>(finger.pressed, [&](IPressable& receiver) { receiver.OnPressed(touch); });
  Tell(finger);
}

void Fingers::BeginDrag(Finger& finger) {
  const float way = glm::distance(finger.touch.position, finger.touch.start);
  if (finger.isDragging || !finger.dragged || way < kTremble * Screen::Size().y) return;
  finger.isDragging = true;
  if (!(finger.pressed == finger.dragged)) {
    TellAll<IPressable>(std::exchange(finger.pressed, {}),
                        [touch = finger.touch](IPressable& receiver) { receiver.OnReleased(touch); });
  }
  TellAll<IDraggable>(finger.dragged,
                      [touch = finger.touch](IDraggable& receiver) { receiver.OnDragBegan(touch); });
}

void Fingers::Move(int64_t id, const glm::vec2& position) {
  Finger* moved = Find(id);
  if (!moved || moved->touch.position == position) return;
  const glm::vec2 way = position - moved->touch.position;
  moved->touch.position = position;
  moved->touch.phase = TouchPhase::Moved;
  Finger finger = *moved;  // who is told may change the list
  BeginDrag(finger);
  if (Finger* known = Find(id)) *known = finger;
  if (finger.isDragging) {
    TellAll<IDraggable>(finger.dragged, [&](IDraggable& receiver) { receiver.OnDragged(finger.touch, way); });
  }
  Tell(finger);
}

// Whoever presses again before he could see what the first press has done would pay twice.
bool Fingers::IsClick(const Finger& finger) const {
  const bool isOn =
      finger.touch.phase == TouchPhase::Ended && !finger.isDragging && finger.pressed &&
      FindReceiver<IPressable>(Interface::FindAt(finger.touch.position)) == finger.pressed.Get();
  return isOn && std::ranges::none_of(fingers_, [&](const Finger& other) {
           return other.clickedLayout == Interface::LayoutCount() && other.pressed == finger.pressed;
         });
}

void Fingers::End(int64_t id, const glm::vec2& position, bool isCancelled) {
  Finger* ended = Find(id);
  if (!ended) return;
  ended->touch.position = position;
  ended->touch.phase = isCancelled ? TouchPhase::Cancelled : TouchPhase::Ended;
  if (IsClick(*ended)) ended->clickedLayout = Interface::LayoutCount();
  const Finger finger = *ended;
  if (finger.isDragging) {
    TellAll<IDraggable>(finger.dragged, [&](IDraggable& receiver) { receiver.OnDragEnded(finger.touch); });
  }
  TellAll<IPressable>(finger.pressed, [&](IPressable& receiver) { receiver.OnReleased(finger.touch); });
  if (finger.clickedLayout > 0) {
    TellAll<IPressable>(finger.pressed, [&](IPressable& receiver) { receiver.OnClicked(finger.touch); });
  }
  Tell(finger);
}

void Fingers::Release(int64_t id) {
  if (const Finger* finger = Find(id)) End(id, finger->touch.position);
}

void Fingers::CancelAll() {
  for (const Finger& finger : std::vector(fingers_)) {
    End(finger.touch.finger, finger.touch.position, true);
  }
}

void Fingers::Age() {
  std::erase_if(fingers_, [](const Finger& finger) { return finger.touch.phase >= TouchPhase::Ended; });
  for (Finger& finger : fingers_) finger.touch.phase = TouchPhase::Stationary;
}

}  // namespace engine
