#include "game/progression/HireHint.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/progression/AffordableUpgrades.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/StoreEvents.h"

namespace game {
namespace {

constexpr double kBeforeFirst = 1;  // the list may open by itself
constexpr double kBeforeNext = 30;
constexpr double kToSee = 20;
constexpr double kForever = std::numeric_limits<double>::infinity();

// Before the finger points at somebody. Each is longer than the last: whoever wants no helper isn't nagged.
struct Pause {
  double length;
  double passed = 0;
};
struct State {
  std::unordered_map<std::string, Pause> pauses;
  std::string pointedAt;  // by the button, and then in the list
};
engine::PerRun<State> state;

Pause& PauseBefore(const std::string& hire) {
  const double first = AffordableUpgrades::IsFirstHire() ? kBeforeFirst : kBeforeNext;
  return state->pauses.try_emplace(hire, first).first->second;
}

// Whoever hires somebody else than he was pointed at wants helpers all the same.
void BeginAnew() {
  state->pauses.clear();
}
const framework::Hears<OnHRSystemHireWorker, &BeginAnew> hearsOfHires;

}  // namespace

bool HireHint::Wait(double seconds) {
  state->pointedAt.clear();
  const auto hire = AffordableUpgrades::NextHire();
  if (!hire || !PlayerPrefsProperties::EnableTutorialArrow()) return false;
  Pause& pause = PauseBefore(*hire);
  pause.passed += seconds;
  if (pause.passed >= pause.length + kToSee) pause = {std::max(kBeforeNext, 2 * pause.length)};
  if (pause.passed < pause.length) return false;
  state->pointedAt = *hire;
  return true;
}

// Whoever looks in by himself has seen who can be hired, and gets his time again.
void HireHint::OnListOpened() {
  const bool hasFollowed = !state->pointedAt.empty();
  const auto hire = hasFollowed ? state->pointedAt : AffordableUpgrades::NextHire();
  if (!hire) return;
  Pause& pause = PauseBefore(*hire);
  pause = {hasFollowed ? kForever : pause.length};
}

bool HireHint::IsAbout(const std::string& workerId) {
  return AffordableUpgrades::NextHire() == workerId &&
         (AffordableUpgrades::IsFirstHire() || state->pointedAt == workerId);
}

}  // namespace game
