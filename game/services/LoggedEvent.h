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

EventTexts FillForm(std::string_view fields, std::span<const std::string> given);
void TagForm(std::string_view name, EventTexts texts);

// A kind of event as data: its name, and its fields with what is written there.
//
//   fps             the fact of that name
//   ram_now=ram     another fact
//   count='0'       always the same
//   state=          what the caller says next
//   coin~           coin_spent, coin_earned and coin_bal: the change that the caller says next, and the fact
//                   of that name
//
// It compiles only when it takes all that the caller says.
template <class... Given>
struct EventForm {
  std::string_view name;
  std::string_view fields;

  consteval EventForm(std::string_view name, std::string_view fields) : name(name), fields(fields) {
    size_t taken = 0;
    for (size_t end = 1; end <= fields.size(); ++end) {
      const bool isSign = fields[end - 1] == '=' || fields[end - 1] == '~';
      taken += isSign && (end == fields.size() || fields[end] == ' ');
    }
    if (taken != sizeof...(Given)) throw "the form takes more or less than the caller says";
  }

  EventTexts Fill(const Given&... given) const {
    const std::string texts[]{engine::ToText(given)..., {}};
    return FillForm(fields, {texts, sizeof...(given)});
  }
};

// One that is logged by calling it with what it has to be told.
template <class... Given>
struct LoggedEvent : EventForm<Given...> {
  consteval LoggedEvent(std::string_view name, std::string_view fields) : EventForm<Given...>(name, fields) {}
  void operator()(const Given&... given) const { TagForm(this->name, this->Fill(given...)); }
};

}  // namespace game
