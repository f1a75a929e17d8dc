/*
 * Makes component methods callable by name with a text as argument. For each method given as a
 * template argument, Handlers pairs a name with a plain function pointer. Calling that pointer
 * casts the component to the method's class, turns the text into the parameter's type and calls
 * the method.
 */
#pragma once

#include <initializer_list>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

class Component;

// An operation that content, clip events and messages from outside call by its name. Its one argument, if it
// takes any, comes as text.
struct Handler {
  std::string name;
  void (*call)(Component& component, const std::string& argument);
};

using HandlerList = std::vector<Handler>;

namespace detail {

// Only non-const methods that return void and take at most one argument match; others do not
// compile.
template <class Method>
struct MethodOf;
template <class T>
struct MethodOf<void (T::*)()> {
  using Owner = T;
  using Argument = void;
};
template <class T, class Taken>
struct MethodOf<void (T::*)(Taken)> {
  using Owner = T;
  using Argument = std::remove_cvref_t<Taken>;
};

// No text is refused: for a bool "yes" is false, for an integer "12abc" is 12 and "abc" is 0.
template <class Argument>
Argument ReadArgument(const std::string& text) {
  if constexpr (std::is_same_v<Argument, bool>)
    return text == "true" || text == "1";
  else if constexpr (std::is_integral_v<Argument>)
    return static_cast<Argument>(std::strtoll(text.c_str(), nullptr, 10));
  else if constexpr (std::is_floating_point_v<Argument>)
    return std::strtof(text.c_str(), nullptr);
  else
    return text;
}

template <auto Method>
void CallHandler(Component& component, const std::string& argument) {
  using Of = MethodOf<decltype(Method)>;
  // The cast is not checked at run time, so the caller must pass a component of the class that the
  // method belongs to.
  auto& target = static_cast<typename Of::Owner&>(component);
  if constexpr (std::is_void_v<typename Of::Argument>) {
    (target.*Method)();
  } else {
    (target.*Method)(ReadArgument<typename Of::Argument>(argument));
  }
}

struct HandlerFacts {
  const char* function;
  void (*call)(Component& component, const std::string& argument);
};
HandlerList ListHandlers(std::initializer_list<HandlerFacts> handlers);

}  // namespace detail

// For a component's static Handlers(): `return Base::Handlers() + engine::Handlers<&T::OnClose,
// &T::OnBuy>();`
template <auto... Methods>
HandlerList Handlers() {
  return detail::ListHandlers({{detail::FunctionFor<Methods>(), &detail::CallHandler<Methods>}...});
}

HandlerList operator+(HandlerList first, const HandlerList& second);

}  // namespace engine
