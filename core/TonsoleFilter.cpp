/*
 * Decides whether a log message falls under a filter: its levels first, then the expression, then
 * Invert turning the joint result around.
 */
#include "core/TonsoleFilter.h"

namespace core {

TonsoleFilter TonsoleFilter::Inverted() const {
  TonsoleFilter others = *this;
  others.Invert = !Invert;
  return others;
}

bool TonsoleFilter::IsMatch(LogTypeFlags levels, std::string_view message) const {
  // Levels outside Types must leave no bit: 9 (Error and Log) against Types 8 leaves 1, so it
  // doesn't match.
  const bool isOfType = (static_cast<int>(levels) & ~static_cast<int>(Types)) == 0;
  return (isOfType && (MessageRegex.empty() || IsFoundIn(message))) != Invert;
}

bool TonsoleFilter::IsFoundIn(std::string_view message) const {
  // Compiled at the first use and again after MessageRegex changes. The text is noted before
  // compiling, so a wrong expression is warned of once, not with each message.
  if (compiledRegex_ != MessageRegex) {
    compiledRegex_ = MessageRegex;
    const auto compiled =
        engine::Pattern::Compile(MessageRegex, {.dotMatchesLineEnd = true, .isHasty = true});
    if (!compiled) engine::Log::Warning("A filter of the log is no expression: " + compiled.Reason());
    pattern_ = compiled ? std::optional(*compiled) : std::nullopt;
  }
  return pattern_ && pattern_->IsIn(message);
}

}  // namespace core
