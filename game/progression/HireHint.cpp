#include "game/progression/HireHint.h"

#include <limits>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "game/progression/AffordableUpgrades.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

constexpr double kBeforeFirst = 1;  // the list may open by itself
constexpr double kBeforeNext = 30;
constexpr double kToSee = 20;
constexpr double kTold = std::numeric_limits<double>::infinity();

struct State {
  std::unordered_map<std::string, double> waited;  // for how many seconds each could have been hired
  std::string pointedAt;                           // by the button, and then in the list
};
engine::PerRun<State> state;

double Patience() {
  return AffordableUpgrades::IsFirstHire() ? kBeforeFirst : kBeforeNext;
}

}  // namespace

bool HireHint::Wait(double seconds) {
  state->pointedAt.clear();
  const auto hire = AffordableUpgrades::NextHire();
  if (!hire || !PlayerPrefsProperties::EnableTutorialArrow()) return false;
  const double waited = state->waited[*hire] += seconds;
  const double patience = Patience();
  if (waited < patience || waited >= patience + kToSee) return false;
  state->pointedAt = *hire;
  return true;
}

// Whoever looks in by himself has seen who can be hired, and gets his time again.
void HireHint::OnListOpened() {
  if (!state->pointedAt.empty()) {
    state->waited[state->pointedAt] = kTold;
  } else if (const auto hire = AffordableUpgrades::NextHire()) {
    double& waited = state->waited[*hire];
    if (waited < Patience()) waited = 0;
  }
}

bool HireHint::IsAbout(const std::string& workerId) {
  return AffordableUpgrades::NextHire() == workerId &&
         (AffordableUpgrades::IsFirstHire() || state->pointedAt == workerId);
}

}  // namespace game
