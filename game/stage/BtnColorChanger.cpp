/*
 * Tints a button's two images and its label by position in the given colours, so callers must pass
 * at least two and one respectively.
 */
#include "game/stage/BtnColorChanger.h"

namespace game {
namespace {

const engine::Registered<BtnColorChanger> registeredBtnColorChanger;

}  // namespace

BtnColorChanger& BtnColorChanger::SetImageFillColor(std::span<const engine::Color> colors) {
  bg_of_bg->Tint = colors[0];
  fg_of_bg->Tint = colors[1];
  return *this;
}

BtnColorChanger& BtnColorChanger::SetTMPFillColor(std::span<const engine::Color> colors) {
  btnLabel->Tint = colors[0];
  return *this;
}

}  // namespace game
