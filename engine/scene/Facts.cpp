/*
 * Answers questions about the running game by name, and compares such answers as numbers or texts.
 * A fact is a function that is asked anew at each Get, not a stored value. Facts of a dead owner
 * stay in the map but are passed over by Get and Names, until Add replaces them under the same
 * name.
 */
#include "engine/scene/Facts.h"

#include <map>

#include "engine/base/Number.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

struct Fact {
  Object::Id owner;
  std::function<std::string()> tell;

  // A fact added without an owner has an empty id and stays known.
  bool IsKnown() const { return !owner || Object::IsAlive(owner); }
};

PerRun<std::map<std::string, Fact>> facts;

template <class T>
std::optional<bool> CompareAs(const T& left, const std::string& sign, const T& right) {
  if (sign == "=") return left == right;
  if (sign == "!=") return left != right;
  if (sign == "<") return left < right;
  if (sign == "<=") return left <= right;
  if (sign == ">") return left > right;
  if (sign == ">=") return left >= right;
  return std::nullopt;
}

}  // namespace

void Facts::Add(const std::string& name, const Object& owner, std::function<std::string()> tell) {
  (*facts)[name] = {owner.GetId(), std::move(tell)};
}

void Facts::Add(const std::string& name, std::function<std::string()> tell) {
  (*facts)[name] = {{}, std::move(tell)};
}

std::optional<std::string> Facts::Get(const std::string& name) {
  const auto found = facts->find(name);
  if (found == facts->end() || !found->second.IsKnown()) return std::nullopt;
  return found->second.tell();
}

std::vector<std::string> Facts::Names() {
  std::vector<std::string> names;
  for (const auto& [name, fact] : *facts) {
    if (fact.IsKnown()) names.push_back(name);
  }
  return names;
}

std::optional<bool> Facts::Compare(const std::string& left, const std::string& sign,
                                   const std::string& right) {
  // Both sides must parse to be compared as numbers: "10" > "9" is true. With "10" and "abc" the
  // texts are compared, so "!=" is true and ">" is false.
  const auto leftNumber = ParseNumber<double>(left);
  const auto rightNumber = ParseNumber<double>(right);
  if (leftNumber && rightNumber) return CompareAs(*leftNumber, sign, *rightNumber);
  // Done for every sign, so that an unknown one gives none and not false.
  const auto isTrue = CompareAs(left, sign, right);
  // A text is neither more nor less than anything.
  return isTrue && sign != "=" && sign != "!=" ? std::optional(false) : isTrue;
}

}  // namespace engine
