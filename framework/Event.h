#pragma once

#include <concepts>

namespace framework {

// What an event derives from says whether it carries anything.
struct IEvent {};
struct IEventWithData {};

template <class E>
concept EventWithoutData = std::derived_from<E, IEvent>;
template <class E>
concept EventWithData = std::derived_from<E, IEventWithData>;

}  // namespace framework
