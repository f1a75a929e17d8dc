#pragma once

#include <span>

#include "engine/ui/Label.h"

namespace game {

// Gives a button another look, such as that of the chosen tab.
class BtnColorChanger : public engine::Component {
 public:
  engine::Ref<engine::Widget> bg_of_bg;
  engine::Ref<engine::Widget> fg_of_bg;  // lies over it
  engine::Ref<engine::Label> btnLabel;

  static auto Fields() {
    return engine::Fields<&BtnColorChanger::bg_of_bg, &BtnColorChanger::fg_of_bg,
                          &BtnColorChanger::btnLabel>();
  }

  // Two colours: that of the background, and that of what lies over it.
  BtnColorChanger& SetImageFillColor(std::span<const engine::Color> colors);
  // One colour.
  BtnColorChanger& SetTMPFillColor(std::span<const engine::Color> colors);
};

}  // namespace game
