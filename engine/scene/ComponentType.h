#pragma once

#include <string_view>
#include <type_traits>

#include "engine/base/Type.h"
#include "engine/scene/Handlers.h"

namespace engine {

class Component;

// What the scene must know of a kind of component. Read off the class:
//
//   static constexpr int kOrder = -1337;        updated before the others, which have 0
//   static constexpr bool kOnlyOne = true;      at most one on an object
//   static constexpr bool kIsForEyes = true;    only who sees or taps it minds where it stands
//   static auto Fields(), static HandlerList Handlers()
struct ComponentFacts {
  const Type& (*typeOf)() = nullptr;
  int order = 0;
  bool onlyOne = false;
  bool isForEyes = false;
  bool hasUpdate = false;
  bool hasFixedUpdate = false;
  bool hasLateUpdate = false;
  bool hasSeen = false;
  bool hearsOfSight = false;  // when it comes into view, or goes out of it
  HandlerList (*listHandlers)() = nullptr;
  Component* (*make)() = nullptr;  // none when it is only a base of others
};

struct ComponentType : ComponentFacts {
  explicit ComponentType(const ComponentFacts& facts);

  const Type& type;
  HandlerList handlers;
  const size_t number;  // of all of them, from 0 on

  const Handler* FindHandler(std::string_view name) const;

  // None when no component of that name is registered.
  static const ComponentType* Find(std::string_view name);
  // Whether any registered component has a handler of that name.
  static bool IsHandlerKnown(std::string_view handler);
};

namespace detail {

void RegisterComponent(const ComponentType& type);

template <class T>
consteval ComponentFacts DescribeComponent() {
  static_assert(std::is_default_constructible_v<T> || std::is_abstract_v<T>);
  ComponentFacts described{.typeOf = &TypeOf<T>};
  if constexpr (requires { T::kOrder; }) described.order = T::kOrder;
  if constexpr (requires { T::kOnlyOne; }) described.onlyOne = T::kOnlyOne;
  if constexpr (requires { T::kIsForEyes; }) described.isForEyes = T::kIsForEyes;
  described.hasUpdate = !std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>;
  described.hasFixedUpdate = !std::is_same_v<decltype(&T::OnFixedUpdate), void (Component::*)()>;
  described.hasLateUpdate = !std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>;
  described.hasSeen = !std::is_same_v<decltype(&T::OnSeen), void (Component::*)()>;
  described.hearsOfSight = !std::is_same_v<decltype(&T::OnBecameVisible), void (Component::*)()> ||
                           !std::is_same_v<decltype(&T::OnBecameInvisible), void (Component::*)()>;
  described.listHandlers = &T::Handlers;
  if constexpr (!std::is_abstract_v<T>) described.make = []() -> Component* { return new T; };
  return described;
}

}  // namespace detail

template <class T>
const ComponentType& ComponentTypeOf() {
  static constexpr ComponentFacts facts = detail::DescribeComponent<T>();
  static const ComponentType type(facts);
  return type;
}

// Makes a component known to scenes and templates by its name. One line in the component's .cpp:
//
//   const engine::Registered<Shelf> registeredShelf;
template <class T>
class Registered {
 public:
  Registered() { detail::RegisterComponent(ComponentTypeOf<T>()); }
};

}  // namespace engine
