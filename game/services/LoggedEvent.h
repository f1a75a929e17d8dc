#pragma once

#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace game {

// What an event says, in this order.
using EventTexts = engine::OrderedMap<std::string, std::string>;

// Something that events tell of the game by themselves, under the name that their fields use. It stands in
// the room that knows it; of two with the same name the higher room's counts.
//
//   const LoggedFact adReady{"ad_ready", [] { return AdsManager::GetAdReadyState(); }};
class LoggedFact {
 public:
  template <class Tell>
  requires std::is_empty_v<Tell> LoggedFact(std::string_view name, Tell) {
    Add(name, [] { return engine::ToText(Tell{}()); });
  }

  // "N/A" when nobody knows it.
  static std::string Get(std::string_view name);

 private:
  static void Add(std::string_view name, std::string (*tell)());
};

// A kind of event as data: its name, and its fields with what is written there.
//
//   fps             the fact of that name
//   ram_now=ram     another fact
//   state=2         the second thing that the caller says
//   count='0'       always the same
//   coin~3          coin_spent, coin_earned and coin_bal: the change that the caller says third, and the fact
//   of
//                   that name
struct EventForm {
  std::string_view name;
  std::string_view fields;

  template <class... Given>
  EventTexts Fill(const Given&... given) const {
    const std::string texts[]{engine::ToText(given)..., {}};
    return FillWith({texts, sizeof...(given)});
  }
  EventTexts FillWith(std::span<const std::string> given) const;

 protected:
  void Tag(EventTexts texts) const;
};

// One that is logged by calling it with what it has to be told.
template <class... Given>
struct LoggedEvent : EventForm {
  constexpr LoggedEvent(std::string_view name, std::string_view fields) : EventForm{name, fields} {}
  void operator()(const Given&... given) const { Tag(Fill(given...)); }
};

}  // namespace game
