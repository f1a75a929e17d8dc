#pragma once

#include <span>
#include <string>

#include "core/Color32.h"
#include "engine/base/Callback.h"
#include "engine/ui/drawing/TextLayout.h"

namespace core {

// Drawings and texts laid directly over the finished picture, for those who look at the game's insides. What
// is wanted is said anew in every picture, from within OnGUI; it is also called when a finger comes down or
// goes up, and then draws nothing.
//
//   MeGUI::OnGUI() += Callback<>::To<&PerfGUI::OnGUI>(this);
//
// Pixels are counted from the upper left corner, y down.
class MeGUI {
 public:
  using Region = engine::Region;

  struct Style {
    Color32 color;
    float size;  // of the letters
    engine::TextAlign align = engine::TextAlign::Left;
    bool isInMiddle = false;  // between top and bottom
  };
  static const Style TextStyle;
  static constexpr float kLineHeight = 15;

  static engine::CallbackList<>& OnGUI();
  // Whether this call is there to draw.
  static bool IsRepaint();

  // ---- the screen
  static glm::vec2 ScreenSize();
  static Region SafeArea();

  // ---- where things go from here on, until the next one is called
  // Fits the screen into a width or a height of that reference; gives what there is of it.
  static Region NormalizeGUIScale(const glm::vec2& referenceSize);
  // Around a point that stays where it is; 1 is as it was at first.
  static void ScaleAround(const glm::vec2& pivot, float scale);
  // What makes a text as wide as that part of the screen.
  static float CalcContentScale(const std::string& content, const Style& style, float widthFill);

  // True once for a finger that comes down and goes up within.
  static bool IsTapped(const Region& region);

  // ---- drawing
  static void Label(const Region& region, const std::string& text, const Style& style = TextStyle);
  // On a plate of its own.
  static void TextArea(const Region& region, const std::string& text);
  static void DrawLine(const glm::vec2& from, const glm::vec2& to, Color32 color);
  static void DrawLines(std::span<const glm::vec2> points, Color32 color);
  static void DrawOutline(const Region& box, Color32 color);
  static void DrawBox(const Region& box, Color32 fill, Color32 outline);
};

}  // namespace core
