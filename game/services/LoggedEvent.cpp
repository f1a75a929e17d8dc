#include "game/services/LoggedEvent.h"

#include "game/services/Localytics.h"

namespace game {
namespace {

using Tell = std::string (*)();

engine::OrderedMap<std::string, Tell>& Facts() {
  static engine::OrderedMap<std::string, Tell> facts;
  return facts;
}

void AddFlow(EventTexts& texts, const std::string& currency, const std::string& change) {
  const bool isSpent = change.starts_with('-');
  texts[currency + "_spent"] = isSpent ? change.substr(1) : "0";
  texts[currency + "_earned"] = isSpent ? "0" : change;
  texts[currency + "_bal"] = LoggedFact::Get(currency + "_bal");
}

}  // namespace

void LoggedFact::Add(std::string_view name, std::string (*tell)()) {
  Facts()[name] = tell;
}

std::string LoggedFact::Get(std::string_view name) {
  const Tell* tell = Facts().Find(name);
  return tell ? (*tell)() : "N/A";
}

EventTexts FillForm(std::string_view fields, std::span<const std::string> given) {
  EventTexts texts;
  auto next = given.begin();
  for (const std::string_view field : engine::Split(fields, ' ', engine::EmptyParts::Drop)) {
    const size_t sign = std::min(field.find_first_of("=~"), field.size());
    const std::string name(field.substr(0, sign));
    const std::string_view source = field.substr(std::min(sign + 1, field.size()));
    if (field.ends_with('~')) {
      AddFlow(texts, name, *next++);
    } else if (field.ends_with('=')) {
      texts[name] = *next++;
    } else if (source.starts_with('\'')) {
      texts[name] = source.substr(1, source.size() - 2);
    } else {
      texts[name] = LoggedFact::Get(source.empty() ? name : source);
    }
  }
  return texts;
}

void TagForm(std::string_view name, EventTexts texts) {
  Localytics::TagEvent(name, std::move(texts));
}

}  // namespace game
