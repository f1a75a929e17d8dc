#pragma once

#include <vector>

#include "core/Tonsole.h"
#include "engine/base/Callback.h"
#include "engine/scene/Action.h"
#include "engine/scene/Component.h"

namespace core {

// Something that can happen, and who wants to know: content by its Actions, code by its listeners. Nobody is
// told before it is enabled.
template <class... Things>
class ThingEvent {
 public:
  using Listener = engine::Callback<Things...>;

  ThingEvent() = default;
  explicit ThingEvent(bool isEnabled) : IsEnabled(isEnabled) {}
  ThingEvent(Listener listener, bool isEnabled) : IsEnabled(isEnabled) { AddListener(std::move(listener)); }

  bool IsEnabled = false;
  std::vector<engine::Action> Actions;
  static auto Fields() { return engine::Fields<&ThingEvent::IsEnabled, &ThingEvent::Actions>(); }

  void AddListener(Listener listener) { listeners_.Add(std::move(listener)); }
  // The equal one that was added last.
  void RemoveListener(const Listener& listener) { listeners_.Remove(listener); }
  // Who doesn't care for the things is told after all others.
  void AddListener(engine::Callback<> listener) requires(sizeof...(Things) > 0) {
    voidListeners_.Add(std::move(listener));
  }
  void RemoveListener(const engine::Callback<>& listener) requires(sizeof...(Things) > 0) {
    voidListeners_.Remove(listener);
  }

  // A listener that throws keeps the later ones from being told.
  void Invoke(Things... things) const {
    if (IsEnabled) Tell(things...);
  }
  // The same, but reports what a listener throws; then, and when it is not enabled, false.
  bool TryInvoke() const requires(sizeof...(Things) > 0) { return TryInvoke(Things()...); }
  bool TryInvoke(Things... things) const { return IsEnabled && TryTell(things...); }

 protected:
  bool TryTell(Things... things) const {
    try {
      Tell(things...);
      return true;
    } catch (const std::exception& failure) {
      Tonsole::NFE(failure);
      return false;
    }
  }

 private:
  void Tell(Things... things) const {
    engine::Action::RunAll(Actions);
    listeners_(things...);
    voidListeners_();
  }

  engine::CallbackList<Things...> listeners_;
  engine::CallbackList<> voidListeners_;
};

using VoidEvent = ThingEvent<>;
using SceneEvent = ThingEvent<engine::Scene*>;

}  // namespace core
