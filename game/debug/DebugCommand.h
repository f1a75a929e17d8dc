#pragma once

#include <charconv>
#include <cmath>
#include <functional>
#include <stdexcept>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Enumeration.h"
#include "engine/base/TypeName.h"

namespace game {

// What a command needs to be told, as the panel offers it.
struct DebugArgument {
  enum class Kind { Number, Text, Switch, Choice };

  Kind kind = Kind::Text;
  std::vector<std::string> choices;

  std::string Form() const;  // "NUMBER", "on|off"

  template <class T>
  static DebugArgument Of() {
    if constexpr (std::is_same_v<T, bool>) {
      return {Kind::Switch, {"off", "on"}};
    } else if constexpr (std::is_enum_v<T>) {
      DebugArgument argument{Kind::Choice, {}};
      for (const auto& member : engine::EnumerationOf<T>().Members()) argument.choices.push_back(member.name);
      return argument;
    } else if constexpr (std::is_arithmetic_v<T>) {
      return {Kind::Number, {}};
    } else {
      return {Kind::Text, {}};
    }
  }

  // Raises a std::invalid_argument.
  template <class T>
  static T Read(const std::string& word) {
    if constexpr (std::is_same_v<T, bool>) {
      if (word != "on" && word != "off")
        throw std::invalid_argument("\"" + word + "\" is neither on nor off");
      return word == "on";
    } else if constexpr (std::is_enum_v<T>) {
      const auto value = engine::ParseEnum<T>(word, /*ignoreCase=*/true);
      if (!value) throw std::invalid_argument("there is no \"" + word + "\"");
      return *value;
    } else if constexpr (std::is_arithmetic_v<T>) {
      T number{};
      const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
      if (error != std::errc{} || end != word.data() + word.size() ||
          !std::isfinite(static_cast<double>(number))) {
        throw std::invalid_argument("\"" + word + "\" is no such number");
      }
      return number;
    } else {
      return word;
    }
  }
};

// Something that whoever builds the game may want of it in an instant. The panel, scripts and tests call the
// same commands; what one has to be told follows from its function.
class DebugCommand {
 public:
  struct More {
    std::string (*now)() = nullptr;                   // how it stands, for the panel to begin with
    std::vector<std::string> (*choices)() = nullptr;  // where not all of an enumeration make sense
    float greatest = 0;                               // of a number that is set by sliding
  };

  template <class... Taken>
  DebugCommand(std::string name, std::string does, void (*run)(Taken...), More more = {})
      : DebugCommand(std::move(name), std::move(does), std::function<void(Taken...)>(run), more) {}
  template <class... Taken>
  DebugCommand(std::string name, std::string does, std::function<void(Taken...)> run, More more = {})
      : name_(std::move(name)),
        does_(std::move(does)),
        arguments_{DebugArgument::Of<std::decay_t<Taken>>()...},
        run_([run = std::move(run)](const std::vector<std::string>& words) {
          Call(run, words, std::index_sequence_for<Taken...>());
        }),
        more_(more) {}

  const std::string& Name() const { return name_; }
  const std::string& Does() const { return does_; }
  std::vector<DebugArgument> Arguments() const;
  std::string Form() const;  // "money NUMBER"
  std::string Now() const { return more_.now ? more_.now() : std::string(); }
  float Greatest() const { return more_.greatest; }
  // It sets a value, and doing so once more changes nothing.
  bool IsSetting() const;

  // Raises a std::invalid_argument, and has done nothing, when it was told something else than it needs.
  void Run(const std::vector<std::string>& words) const;

 private:
  // All of them are read before anything is done.
  template <class... Taken, size_t... Places>
  static void Call(const std::function<void(Taken...)>& run, const std::vector<std::string>& words,
                   std::index_sequence<Places...>) {
    std::apply(
        run, std::tuple<std::decay_t<Taken>...>(DebugArgument::Read<std::decay_t<Taken>>(words[Places])...));
  }

  std::string name_;
  std::string does_;
  std::vector<DebugArgument> arguments_;
  std::function<void(const std::vector<std::string>&)> run_;
  More more_;
};

// The commands of one kind. Each stands with its functions, in a file of its own:
//
//   const DebugSection purse{10, "Purse", {{"money", "so much money", &SetMoney, {.now = &Money}}, ...}};
class DebugSection {
 public:
  DebugSection(int order, std::string title, std::vector<DebugCommand> commands);

  const std::string& Title() const { return title_; }
  const std::vector<DebugCommand>& Commands() const { return commands_; }

  // The table of all commands, in the order of their sections.
  static std::vector<const DebugSection*> All();
  // By its name and what it needs. Raises a std::invalid_argument.
  static void Run(const std::vector<std::string>& words);

 private:
  int order_;
  std::string title_;
  std::vector<DebugCommand> commands_;
};

// What a command works on. Raises a std::runtime_error where there is none just now.
template <class T>
T& Needed(T* thing) {
  if (!thing) throw std::runtime_error("there is no " + engine::TypeName<T>() + " here");
  return *thing;
}

}  // namespace game
