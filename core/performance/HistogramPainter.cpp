#include "core/performance/HistogramPainter.h"

#include "engine/base/Text.h"

namespace core {
namespace {

using engine::Region;

constexpr float kLabelWidth = 30;

bool Has(Histogram::Draw flags, Histogram::Draw part) {
  return (static_cast<int>(flags) & static_cast<int>(part)) != 0;
}

// From 0 to 1, without the tremble at both ends.
float Part(float value, float from, float range) {
  constexpr float kEpsilon = 1e-6f;
  const float part = (value - from) / range;
  if (part < kEpsilon) return 0;
  return part + kEpsilon > 1 ? 1 : part;
}

void DrawValue(const Region& plot, float height, float value, const char* format, Color32 color) {
  const glm::vec2 corner(plot.max.x + 2, plot.min.y + height);
  MeGUI::Label({corner, corner + glm::vec2(kLabelWidth, 1)}, engine::ToText(value, format),
               {.color = color,
                .size = MeGUI::TextStyle.size,
                .align = engine::TextAlign::Center,
                .isInMiddle = true});
}

}  // namespace

void HistogramPainter::DrawOnGUI(Region region, Draw flags, Color32 line, Color32 background) const {
  if (flags == Draw::None || !MeGUI::IsRepaint()) return;
  if (Has(flags, Draw::Background)) {
    MeGUI::DrawBox(region, Colors::AlphaWash(background), Colors::WithValue(background, Colors::Value(line)));
    region = region.Grown(-1);
  }
  if (histogram_.SampleCount() == 0) return;
  if (Has(flags, Draw::Label)) {
    constexpr float kFaint = 0.3f;
    region.max.x -= kLabelWidth;
    MeGUI::DrawLine({region.max.x, region.min.y}, region.max, Colors::Alpha(line, kFaint));
  }
  DrawRange(region, flags, line);

  // A label that is alone moves nearer to the middle.
  constexpr float kMeanPlace = 0.325f;
  constexpr float kStdDevPlace = 0.675f;
  constexpr float kStep = 0.17f;
  const float height = region.Size().y;
  const Histogram::Sample& newest = histogram_.At(0);
  const Color32 dark = Has(flags, Draw::Mean) ? Colors::MultValue(line, 0.55f) : line;
  const bool hasMean = Has(flags, Draw::MeanLabel);
  const bool hasStdDev = Has(flags, Draw::StdDevLabel);
  if (hasMean) {
    const float place = (hasStdDev ? kMeanPlace : kMeanPlace + kStep) * height - MeGUI::kLineHeight / 2;
    DrawValue(region, place, newest.Mean, newest.Mean < 10 ? "0.#" : "F0", line);
  }
  if (Has(flags, Draw::MeanGraph)) DrawMeanLine(region, line);
  if (hasStdDev) {
    const float place = (hasMean ? kStdDevPlace : kStdDevPlace - kStep) * height;
    DrawValue(region, place, newest.StdDev, newest.StdDev < 90 ? "F1" : "F0", dark);
  }
  if (Has(flags, Draw::StdDevGraph)) DrawStdDevLine(region, dark);
}

void HistogramPainter::DrawRange(const Region& plot, Draw flags, Color32 line) const {
  constexpr float kInset = 2;
  const MeGUI::Style style{.color = Colors::Alpha(line, 0.5f), .size = MeGUI::TextStyle.size};
  const auto draw = [&](float y, float value) {
    const glm::vec2 corner(plot.min.x + kInset, y);
    MeGUI::Label({corner, corner + glm::vec2(kLabelWidth, MeGUI::kLineHeight)}, engine::ToText(value, "F0"),
                 style);
  };
  if (Has(flags, Draw::CeilLabel)) draw(plot.min.y + kInset, histogram_.Ceiling());
  if (Has(flags, Draw::FloorLabel)) {
    draw(plot.max.y - (MeGUI::kLineHeight + kInset), histogram_.Floor());
  }
}

template <class Height>
void HistogramPainter::DrawCurve(const Region& bounds, int count, Color32 color, Height height) const {
  const glm::vec2 size = bounds.Size();
  const float step = size.x / static_cast<float>(std::max(histogram_.MaxSampleCount() - 1, 1));
  const auto at = [&](int age) {
    return bounds.max - glm::vec2(static_cast<float>(age) * step, size.y * height(histogram_.At(age)));
  };
  for (int age = 1; age < count; ++age) MeGUI::DrawLine(at(age - 1), at(age), color);
}

void HistogramPainter::DrawMeanLine(const Region& bounds, Color32 color) const {
  const float floor = histogram_.Floor();
  const float range = std::max(histogram_.Ceiling() - floor, 1.0f);
  DrawCurve(bounds, histogram_.SampleCount(), color,
            [=](const Histogram::Sample& sample) { return Part(sample.Mean, floor, range); });
}

void HistogramPainter::DrawStdDevLine(const Region& bounds, Color32 color) const {
  constexpr float kRoom = 1.15f;
  const bool isFull = histogram_.SampleCount() == histogram_.MaxSampleCount();
  // The least spread is not known while each was greater than the one before.
  const bool hasLeast = histogram_.MinStdDev() < histogram_.MaxStdDev();
  const float bottom = hasLeast ? std::max(histogram_.MinStdDev() / kRoom, 0.0f) : 0;
  const float range = std::max(histogram_.MaxStdDev() * kRoom, 1.0f) - bottom;
  // The first sample has had nothing to be measured against.
  DrawCurve(bounds, histogram_.SampleCount() - (isFull ? 0 : 1), color,
            [=](const Histogram::Sample& sample) { return Part(sample.StdDev, bottom, range); });
}

}  // namespace core
