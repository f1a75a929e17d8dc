#include "game/stage/Occupation.h"

#include <algorithm>
#include <vector>

namespace game {
namespace {

std::vector<bool (*)()>& All() {
  static std::vector<bool (*)()> occupations;
  return occupations;
}

}  // namespace

Occupation::Occupation(bool (*isOn)()) {
  All().push_back(isOn);
}

bool Occupation::IsAny() {
  return std::ranges::any_of(All(), [](const auto isOn) { return isOn(); });
}

}  // namespace game
