/*
 * Takes one reading a frame, gathers the readings in a histogram and lays its picture over the
 * screen. OnEnabled copies the sampling settings into graph_ before it subscribes OnGUI, so a
 * later change to the sample count, the period or the initial range has no effect until the next
 * enabling. Placement, colours and DrawOptions are read anew at each drawing.
 */
#include "core/performance/PerfGUI.h"

#include "core/AABBs.h"
#include "core/Tonsole.h"
#include "core/device/DeviceSpy.h"
#include "core/performance/HistogramPainter.h"

namespace core {
namespace {

const engine::Registered<PerfGUI> registeredPerfGUI;

Color32 ToColor32(const engine::Color& color) {
  // Rounded, because 44 / 255.0f * 255 may land just under 44 and a bare cast would then give 43.
  // Parts are expected within 0 to 1.
  const auto part = [](float value) { return static_cast<uint8_t>(std::lround(value * 255)); };
  return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

engine::Region ToRegion(const glm::vec4& placement) {
  const glm::vec2 corner(placement.x, placement.y);
  // Width and height become the opposite corner: {8, 8, 180, 60} spans (8, 8) to (188, 68).
  return {corner, corner + glm::vec2(placement.z, placement.w)};
}

}  // namespace

void PerfGUI::SetCustomSampler(std::function<float()> sampler) {
  // Tested before the move, after which the parameter's content is unspecified. An empty function
  // leaves Type as it was.
  if (sampler) Type = SampleType::Custom;
  customSampler_ = std::move(sampler);
}

float PerfGUI::GetSample() const {
  switch (Type) {
    case SampleType::RAM: return DeviceSpy::CurrentRAM();
    case SampleType::Custom: return customSampler_ ? customSampler_() : 0;
    default: return DeviceSpy::CurrentFPS();
  }
}

bool PerfGUI::CheckCanDraw() const {
  return DrawOptions != Histogram::Draw::None && MaxSampleCount >= 1 && SamplePeriod.Ticks() >= 1 &&
         Line.a > 0 && !AABBs::ApproximatelyZero(ToRegion(Placement));
}

void PerfGUI::OnEnabled() {
  if (!CheckCanDraw()) {
    Tonsole::Log("skipping FPS histogram due to configuration!", this);
    return SetEnabled(false);
  }
  graph_.SetMaxSampleCount(MaxSampleCount);
  graph_.SetCeiling(static_cast<float>(InitialCeiling));
  graph_.SetFloor(static_cast<float>(InitialFloor));
  graph_.SetSamplePeriod(SamplePeriod);
  countdownAutosize_ = AutosizeInterval;
  MeGUI::OnGUI() += engine::Callback<>::To<&PerfGUI::OnGUI>(this);
}

void PerfGUI::OnDisabled() {
  MeGUI::OnGUI() -= engine::Callback<>::To<&PerfGUI::OnGUI>(this);
}

void PerfGUI::OnUpdate() {
  graph_.SampleValue(GetSample());
  // An interval under one tick turns the fitting off.
  if (AutosizeInterval.Ticks() < 1) return;
  countdownAutosize_.DecrementFrame();
  if (countdownAutosize_.Ticks() >= 1) return;
  countdownAutosize_ = AutosizeInterval;
  graph_.RecalulateHeight(1);
}

void PerfGUI::OnGUI() {
  // Comes first, so that the tap test and the drawing below share the units of
  // ReferenceScreenSize.
  MeGUI::NormalizeGUIScale(ReferenceScreenSize);
  const engine::Region region = ToRegion(Placement);
  if (MeGUI::IsTapped(region)) {
    // The exclusive or flips the StdDev bit alone, so the other drawing flags survive any number
    // of taps.
    DrawOptions = static_cast<Histogram::Draw>(static_cast<int>(DrawOptions) ^
                                               static_cast<int>(Histogram::Draw::StdDev));
  }
  HistogramPainter(graph_).DrawOnGUI(region, DrawOptions, ToColor32(Line), ToColor32(Background));
}

}  // namespace core
