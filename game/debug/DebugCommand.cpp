/*
 * Keeps the table of debug commands and runs one by its words. Every DebugSection enters itself
 * when it is constructed, and All() returns the entries sorted by order. Run looks for the first
 * word among the names and hands the rest to that command, which checks their number before they
 * are read and passed to its function.
 */
#include "game/debug/DebugCommand.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace game {
namespace {

std::vector<const DebugSection*>& Sections() {
  // Local to the function, so it exists whichever file's section is constructed first.
  static std::vector<const DebugSection*> sections;
  return sections;
}

}  // namespace

std::string DebugArgument::Form() const {
  switch (kind) {
    case Kind::Number: return "NUMBER";
    case Kind::Text: return "TEXT";
    default: return engine::Join(choices, "|");
  }
}

std::vector<DebugArgument> DebugCommand::Arguments() const {
  std::vector<DebugArgument> arguments = arguments_;
  for (DebugArgument& argument : arguments) {
    // Asked anew at each call; arguments_ keeps the full enumeration.
    if (argument.kind == DebugArgument::Kind::Choice && more_.choices) argument.choices = more_.choices();
  }
  return arguments;
}

std::string DebugCommand::Form() const {
  std::string form = name_;
  for (const DebugArgument& argument : Arguments()) form += " " + argument.Form();
  return form;
}

bool DebugCommand::IsSetting() const {
  if (arguments_.size() != 1) return false;
  const DebugArgument::Kind kind = arguments_.front().kind;
  return kind == DebugArgument::Kind::Switch || (kind == DebugArgument::Kind::Number && more_.now);
}

void DebugCommand::Run(const std::vector<std::string>& words) const {
  if (words.size() != arguments_.size()) throw std::invalid_argument("write it as: " + Form());
  run_(words);
}

DebugSection::DebugSection(int order, std::string title, std::vector<DebugCommand> commands)
    : order_(order), title_(std::move(title)), commands_(std::move(commands)) {
  // Keeps the address, so a section has to stay where it was constructed, as a constant at file
  // scope does.
  Sections().push_back(this);
}

std::vector<const DebugSection*> DebugSection::All() {
  std::vector<const DebugSection*> sections = Sections();
  std::ranges::sort(sections, {}, &DebugSection::order_);
  return sections;
}

void DebugSection::Run(const std::vector<std::string>& words) {
  if (words.empty()) throw std::invalid_argument("say which command");
  std::string known;
  for (const DebugSection* section : All()) {
    for (const DebugCommand& command : section->Commands()) {
      // Names must match exactly, also in case.
      if (command.Name() == words.front()) return command.Run({words.begin() + 1, words.end()});
      known += " " + command.Name();
    }
  }
  throw std::invalid_argument("there is no command \"" + words.front() + "\"; there are:" + known);
}

}  // namespace game
