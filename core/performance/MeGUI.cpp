#include "core/performance/MeGUI.h"

#include "core/AABBs.h"
#include "core/Colors.h"
#include "engine/base/PerRun.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"
#include "engine/ui/drawing/Painter.h"

namespace core {
namespace {

using engine::Painter;
using engine::Region;
using engine::Touch;

void Repaint(Painter& painter);
void TakeTouch(const Touch& touch);

struct State {
  State() {
    engine::Interface::OnDrawnOver() += engine::Callback<Painter&>::To<&Repaint>();
    engine::Input::OnTouch() += engine::Callback<const Touch&>::To<&TakeTouch>();
  }

  engine::CallbackList<> onGUI;
  Painter* painter = nullptr;    // none unless something is to be drawn
  const Touch* touch = nullptr;  // none unless this call is about one
  glm::vec2 tapStart{-1};
  float scale = 1;
  glm::vec2 origin{0};
};
engine::PerRun<State> state;

void Place(float scale, const glm::vec2& origin) {
  state->scale = scale;
  state->origin = origin;
  // The painter's y goes up from the lower edge.
  if (state->painter) {
    state->painter->SetPlace({{scale, 0}, {0, scale}, {origin.x, MeGUI::ScreenSize().y - origin.y}});
  }
}

void Call() {
  Place(1, {0, 0});
  state->onGUI();
  state->painter = nullptr;
  state->touch = nullptr;
}

void Repaint(Painter& painter) {
  if (state->onGUI.IsEmpty()) return;
  painter.SetOpacity(1);
  painter.SetDull(false);
  painter.SetClip({{0, 0}, MeGUI::ScreenSize()});
  state->painter = &painter;
  Call();
}

void TakeTouch(const Touch& touch) {
  const bool isTold = touch.phase == engine::TouchPhase::Began || touch.phase == engine::TouchPhase::Ended;
  if (!isTold || state->onGUI.IsEmpty()) return;
  state->touch = &touch;
  Call();
}

engine::Color ToColor(Color32 color) {
  const auto part = [](uint8_t value) { return static_cast<float>(value) / 255; };
  return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

Region ToPainter(const Region& region) {
  return {{region.min.x, -region.max.y}, {region.max.x, -region.min.y}};
}

engine::TextLayout LayOut(const std::string& text, const MeGUI::Style& style) {
  constexpr int kWeight = 600;
  return {engine::RichText::Parse(text, {.size = style.size, .weight = kWeight}), {.align = style.align}};
}

bool IsNothing(const Region& box) {
  return AABBs::ApproximatelyZero(box);
}

}  // namespace

const MeGUI::Style MeGUI::TextStyle{.color = Colors::White, .size = 12};

engine::CallbackList<>& MeGUI::OnGUI() {
  return state->onGUI;
}

bool MeGUI::IsRepaint() {
  return state->painter != nullptr;
}

// ---- the screen

glm::vec2 MeGUI::ScreenSize() {
  return engine::Screen::Size();
}

Region MeGUI::SafeArea() {
  return AABBs::FlipY(engine::Screen::SafeArea(), ScreenSize().y / 2);
}

// ---- where things go

Region MeGUI::NormalizeGUIScale(const glm::vec2& referenceSize) {
  const glm::vec2 screen = ScreenSize();
  const bool isSameWay = (screen.x < screen.y) == (referenceSize.x < referenceSize.y);
  const float scale = isSameWay ? screen.x / referenceSize.x : screen.y / referenceSize.y;
  Place(scale, {0, 0});
  return {{0, 0}, screen / scale};
}

void MeGUI::ScaleAround(const glm::vec2& pivot, float scale) {
  Place(scale, pivot - pivot * scale);
}

float MeGUI::CalcContentScale(const std::string& content, const Style& style, float widthFill) {
  return ScreenSize().x * widthFill / std::max(LayOut(content, style).Size().x, 1.0f);
}

bool MeGUI::IsTapped(const Region& region) {
  if (!state->touch) return false;
  const glm::vec2 position(state->touch->position.x, ScreenSize().y - state->touch->position.y);
  const glm::vec2 here = (position - state->origin) / state->scale;
  if (state->touch->phase == engine::TouchPhase::Began) {
    state->tapStart = position;
    return false;
  }
  if (!region.Contains(here) || !region.Contains((state->tapStart - state->origin) / state->scale)) {
    return false;
  }
  state->tapStart = glm::vec2(-1);
  state->touch = nullptr;  // nobody else is tapped
  return true;
}

// ---- drawing

void MeGUI::Label(const Region& region, const std::string& text, const Style& style) {
  if (!state->painter) return;
  const engine::TextLayout layout = LayOut(text, style);
  const glm::vec2 rest = region.Size() - layout.Size();
  const float across = style.align == engine::TextAlign::Left ? 0 : 0.5f;
  const glm::vec2 corner = region.min + rest * glm::vec2(across, style.isInMiddle ? 0.5f : 0);
  state->painter->DrawText(layout, {corner.x, -corner.y}, {.color = ToColor(style.color)});
}

void MeGUI::TextArea(const Region& region, const std::string& text) {
  constexpr float kInset = 4;
  DrawBox(region, Colors::Background, Colors::Clear);
  Label(region.Grown(-kInset), text);
}

void MeGUI::DrawLine(const glm::vec2& from, const glm::vec2& to, Color32 color) {
  const glm::vec2 way = to - from;
  const float length = glm::length(way);
  if (!state->painter || length <= 0) return;
  // A plate of one pixel's height, turned into the line's direction.
  const float scale = state->scale;
  const float width = std::max(1.0f, scale * 0.5f);
  const glm::vec2 along = glm::vec2(way.x, -way.y) / length;
  const glm::vec2 start = state->origin + from * scale;
  state->painter->SetPlace({along, {-along.y, along.x}, {start.x, ScreenSize().y - start.y}});
  state->painter->DrawPlate({{0, -width / 2}, {length * scale, width / 2}}, {.color = ToColor(color)});
  Place(scale, state->origin);
}

void MeGUI::DrawLines(std::span<const glm::vec2> points, Color32 color) {
  for (size_t i = 1; i < points.size(); ++i) DrawLine(points[i - 1], points[i], color);
}

void MeGUI::DrawOutline(const Region& box, Color32 color) {
  if (IsNothing(box)) return;
  const glm::vec2 lowerLeft(box.min.x, box.max.y);
  const glm::vec2 upperRight(box.max.x, box.min.y);
  DrawLines(std::array{box.min, lowerLeft, box.max, upperRight, box.min}, color);
}

void MeGUI::DrawBox(const Region& box, Color32 fill, Color32 outline) {
  if (IsNothing(box)) return;
  if (state->painter && !Colors::IsClear(fill)) {
    state->painter->DrawPlate(ToPainter(box), {.color = ToColor(fill)});
  }
  if (!Colors::IsClear(outline)) DrawOutline(box, outline);
}

}  // namespace core
