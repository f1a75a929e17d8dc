/*
 * Colours a bar by comparing the number of each step with the level reached.
 */
#include "game/progression/upgrades/LevelBar.h"

namespace game {
namespace {

const engine::Registered<LevelBar> registeredLevelBar;

}  // namespace

engine::FieldList<LevelBar> LevelBar::Fields() {
  return engine::Fields<&LevelBar::cells, &LevelBar::tail, &LevelBar::emptyColor, &LevelBar::nextColor,
                        &LevelBar::filledColor>();
}

void LevelBar::Show(int current, int max, bool isNextMarked) {
  const auto color = [&](int step) {
    if (step < current) return filledColor;
    return step == current && isNextMarked ? nextColor : emptyColor;
  };
  // With max 5 and current 2, cells 0 to 3 are shown and the tail is step 4; steps 0 and 1 are
  // filled.
  for (int i = 0; i < std::ssize(cells); ++i) {
    cells[i]->Owner().SetActive(i < max - 1);
    cells[i]->Tint = color(i);
  }
  tail->Tint = color(max - 1);
}

}  // namespace game
