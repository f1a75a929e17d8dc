#pragma once

#include <type_traits>

#include "engine/base/Callback.h"
#include "engine/base/PerRun.h"
#include "framework/Event.h"

namespace framework {

template <class E>
using EventCallbackWithData = engine::Callback<E&>;

// Where the parts of the game meet without knowing each other. A post calls everybody who is registered for
// exactly that type of event, in the order in which they registered, before it returns.
//
//   struct OnVisitorEvent : IEventWithData { int Change; };
//   EventCenter::RegisterEvent<OnVisitorEvent, &Door::OnVisitor>(this);
//   EventCenter::PostEvent(OnVisitorEvent{.Change = 1});
class EventCenter {
 public:
  template <EventWithoutData E>
  static void RegisterEvent(engine::Callback<> callback) {
    *listeners<E> += std::move(callback);
  }
  template <EventWithData E>
  static void RegisterEvent(EventCallbackWithData<E> callback) {
    *listeners<E> += std::move(callback);
  }
  template <class E, auto Method, class Listener>
  static void RegisterEvent(Listener* listener) {
    RegisterEvent<E>(CallbackOf<E>::template To<Method>(listener));
  }

  // Takes off what was registered last, if the same was registered more than once.
  template <EventWithoutData E>
  static void UnregisterEvent(const engine::Callback<>& callback) {
    *listeners<E> -= callback;
  }
  template <EventWithData E>
  static void UnregisterEvent(const EventCallbackWithData<E>& callback) {
    *listeners<E> -= callback;
  }
  template <class E, auto Method, class Listener>
  static void UnregisterEvent(Listener* listener) {
    UnregisterEvent<E>(CallbackOf<E>::template To<Method>(listener));
  }

  template <EventWithoutData E>
  static void PostEvent() {
    (*listeners<E>)();
  }
  // All listeners get the same object, and may leave something in it for whoever comes after them.
  template <EventWithData E>
  static void PostEvent(E& event) {
    (*listeners<E>)(event);
  }
  template <EventWithData E>
  static void PostEvent(E&& event) {
    PostEvent<E>(event);
  }

 private:
  template <class E>
  using CallbackOf = std::conditional_t<EventWithData<E>, EventCallbackWithData<E>, engine::Callback<>>;

  template <class E, auto Hear>
  friend class Hears;

  template <class E>
  using ListOf = std::conditional_t<EventWithData<E>, engine::CallbackList<E&>, engine::CallbackList<>>;

  // Each run begins with a copy of those that hear an event in every run.
  template <class E>
  static ListOf<E>& Standing() {
    static ListOf<E> standing;
    return standing;
  }
  template <class E>
  static ListOf<E> BeginWithStanding() {
    return Standing<E>();
  }

  template <class E>
  static inline engine::PerRun<ListOf<E>> listeners{&BeginWithStanding<E>};
};

// A function that hears an event in every run, before all who register for it. So a room can answer one below
// it without anybody having to be made first:
//
//   void ShowCurrencies(OnEnterPlaceEvent& event) { ... }
//   const framework::Hears<OnEnterPlaceEvent, &ShowCurrencies> showsCurrencies;
template <class E, auto Hear>
class Hears {
 public:
  Hears() { EventCenter::Standing<E>() += EventCenter::CallbackOf<E>::template To<Hear>(); }
};

}  // namespace framework
