#include "game/cloudsave/GoneNodes.h"

#include <set>

namespace game {
namespace {

std::set<std::string>& All() {
  static std::set<std::string> nodes;
  return nodes;
}

}  // namespace

void GoneNodes::Add(const std::string& node) {
  All().insert(node);
}

bool GoneNodes::Has(const std::string& node) {
  return All().contains(node);
}

}  // namespace game
