/*
 * Turns a running number into a place in the basket: along x first, then row by row along z, then
 * up a layer.
 */
#include "game/store/people/BasketTray.h"

namespace game {
namespace {

const engine::Registered<BasketTray> registeredBasketTray;

}  // namespace

engine::FieldList<BasketTray::ResourcePlacement> BasketTray::ResourcePlacement::Fields() {
  return engine::Fields<&ResourcePlacement::StartPos, &ResourcePlacement::MaxRow, &ResourcePlacement::MaxCol,
                        &ResourcePlacement::XIncrement, &ResourcePlacement::YIncrement,
                        &ResourcePlacement::ZIncrement>();
}

// Counts from 0; MaxRow and MaxCol must not be 0, as their product divides. With 2 rows of 3,
// number 7 is column 1, row 0, layer 1.
glm::vec3 BasketTray::ResourcePlacement::GetCurrentPos(int currNum) const {
  const int perLayer = MaxRow * MaxCol;
  const int inLayer = currNum % perLayer;
  return StartPos + glm::vec3(XIncrement * static_cast<float>(inLayer % MaxCol),
                              YIncrement * static_cast<float>(currNum / perLayer),
                              ZIncrement * static_cast<float>(inLayer / MaxCol));
}

}  // namespace game
