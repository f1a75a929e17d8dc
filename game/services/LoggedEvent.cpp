#include "game/services/LoggedEvent.h"

#include "game/services/Localytics.h"

namespace game {
namespace {

using Tell = std::string (*)();

engine::OrderedMap<std::string, Tell>& Facts() {
  static engine::OrderedMap<std::string, Tell> facts;
  return facts;
}

std::string ReadSource(std::string_view source, std::span<const std::string> given) {
  if (source.starts_with('\'')) return std::string(source.substr(1, source.size() - 2));
  if (const auto place = engine::ParseNumber<int>(source)) return given[*place - 1];
  return LoggedFact::Get(source);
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

EventTexts EventForm::FillWith(std::span<const std::string> given) const {
  EventTexts texts;
  for (const std::string_view field : engine::Split(fields, ' ', engine::EmptyParts::Drop)) {
    const size_t sign = field.find_first_of("=~");
    const std::string name(field.substr(0, sign));
    if (sign == std::string_view::npos) {
      texts[name] = LoggedFact::Get(name);
    } else if (field[sign] == '~') {
      AddFlow(texts, name, ReadSource(field.substr(sign + 1), given));
    } else {
      texts[name] = ReadSource(field.substr(sign + 1), given);
    }
  }
  return texts;
}

void EventForm::Tag(EventTexts texts) const {
  Localytics::TagEvent(std::string(name), std::move(texts));
}

}  // namespace game
