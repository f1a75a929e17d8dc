/*
 * Turns the compiler's own lists of an enumeration's values into a table of names and numbers, and
 * looks things up in it both ways. The lists are read from the least value upwards, so the members
 * stand in rising order, which Add relies on when it numbers a new one.
 */
#include "engine/base/Enumeration.h"

#include <strings.h>

#include <stdexcept>

#include "engine/base/Text.h"

namespace engine {
namespace {

bool IsSame(std::string_view a, std::string_view b, bool ignoreCase) {
  if (a.size() != b.size()) return false;
  return ignoreCase ? strncasecmp(a.data(), b.data(), a.size()) == 0 : a == b;
}

}  // namespace

Enumeration::Enumeration(std::span<const char* const> lists, int least, bool isFlags) : isFlags_(isFlags) {
  for (const char* list : lists) {
    if (list) Read(list, least);
    // A null list still stands for its full stretch of values, so the count moves on past it too.
    least += detail::kListed;
  }
}

// The list reads "... Values = {game::Color::Red, (game::Color)1, game::Color::Blue}; ...", or the same in
// angle brackets. Values without a name are written as casts.
void Enumeration::Read(std::string_view list, int64_t value) {
  // Compilers name a namespace without a name in brackets that would end the list.
  const std::string tidy = Replace(Replace(list, "<unnamed>::", ""), "(anonymous namespace)::", "");
  list = tidy;
  constexpr std::string_view start = "Values = ";
  list.remove_prefix(list.find(start) + start.size() + 1);
  for (;; ++value) {
    const size_t end = list.find_first_of(",}>");
    const std::string_view item = list.substr(0, end);
    // "game::Color::Red" gives "Red". Without a colon, npos + 1 is 0 and the item stays whole.
    if (item.front() != '(') members_.push_back({std::string(item.substr(item.rfind(':') + 1)), value});
    if (list[end] != ',') break;
    list.remove_prefix(end + 2);
  }
}

std::string Enumeration::TextOf(int64_t value) const {
  for (const Member& member : members_) {
    if (member.value == value) return member.name;
  }
  std::string names;
  // With Gem = 1 and RvTicket = 2, the value 3 gives "Gem, RvTicket". If any bit is left without a
  // name, the whole value is written as a number.
  int64_t rest = isFlags_ ? value : 0;
  for (const Member& member : members_) {
    const bool isOneBit = member.value > 0 && (member.value & (member.value - 1)) == 0;
    if (!isOneBit || (rest & member.value) == 0) continue;
    if (!names.empty()) names += ", ";
    names += member.name;
    rest &= ~member.value;
  }
  return rest == 0 && !names.empty() ? names : std::to_string(value);
}

std::optional<int64_t> Enumeration::Find(std::string_view name, bool ignoreCase) const {
  for (const Member& member : members_) {
    if (IsSame(member.name, name, ignoreCase)) return member.value;
  }
  const size_t comma = isFlags_ ? name.find(',') : std::string_view::npos;
  if (comma == std::string_view::npos) return std::nullopt;
  // Each call splits off one name and leaves the others to the next; a single unknown one makes
  // the whole text fail.
  const auto first = Find(Trim(name.substr(0, comma)), ignoreCase);
  const auto others = Find(Trim(name.substr(comma + 1)), ignoreCase);
  return first && others ? std::optional(*first | *others) : std::nullopt;
}

int64_t Enumeration::Add(std::string_view name) {
  if (Find(name)) throw std::logic_error("there is a " + std::string(name) + " already");
  // Needs at least one member, as the new value follows the last.
  members_.push_back({std::string(name), members_.back().value + 1});
  return members_.back().value;
}

}  // namespace engine
