#include "game/stage/Occupation.h"

#include <algorithm>
#include <map>
#include <vector>

namespace game {
namespace {

std::vector<bool (*)()>& All(Occupation::Minds minds) {
  static std::map<Occupation::Minds, std::vector<bool (*)()>> occupations;
  return occupations[minds];
}

bool IsOneOn(Occupation::Minds minds) {
  return std::ranges::any_of(All(minds), [](const auto isOn) { return isOn(); });
}

}  // namespace

Occupation::Occupation(bool (*isOn)(), Minds minds) {
  All(minds).push_back(isOn);
}

bool Occupation::IsAny() {
  return IsOneOn(Minds::Everything);
}

bool Occupation::IsAnyForBoxes() {
  return IsAny() || IsOneOn(Minds::Boxes);
}

}  // namespace game
