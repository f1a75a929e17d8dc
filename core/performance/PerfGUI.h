#pragma once

#include <functional>

#include "core/Tomponent.h"
#include "core/performance/Histogram.h"
#include "engine/base/WrittenTypes.h"

namespace core {

// Shows in a corner of the screen how many frames a second there are, or what memory the game takes, or
// whatever it is given to measure. A tap shows how far the values are spread, and hides it again.
class PerfGUI : public Tomponent {
 public:
  enum class SampleType : int32_t { FPS, RAM, Custom };

  // Left, top, width and height, on a screen of the size given below.
  glm::vec4 Placement{8, 8, 180, 60};
  glm::vec2 ReferenceScreenSize{362, 643};
  Histogram::Draw DrawOptions = Histogram::Draw::Default;
  engine::Color Background{44 / 255.0f, 42 / 255.0f, 42 / 255.0f, 219 / 255.0f};
  engine::Color Line{84 / 255.0f, 170 / 255.0f, 84 / 255.0f, 1};
  SampleType Type = SampleType::FPS;
  int MaxSampleCount = 40;
  TimeInterval SamplePeriod = TimeInterval::OfSeconds(0.75);
  int InitialCeiling = 75;
  int InitialFloor = 15;
  // How often the range is fitted to the samples; never for zero.
  TimeInterval AutosizeInterval = TimeInterval::OfSeconds(1.6);
  static auto Fields() {
    return engine::Fields<&PerfGUI::Placement, &PerfGUI::ReferenceScreenSize, &PerfGUI::DrawOptions,
                          &PerfGUI::Background, &PerfGUI::Line, &PerfGUI::Type, &PerfGUI::MaxSampleCount,
                          &PerfGUI::SamplePeriod, &PerfGUI::InitialCeiling, &PerfGUI::InitialFloor,
                          &PerfGUI::AutosizeInterval>();
  }

  const Histogram& Graph() const { return graph_; }
  // Without one it goes on with zeros.
  void SetCustomSampler(std::function<float()> sampler);
  float GetSample() const;
  bool CheckCanDraw() const;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

 private:
  void OnGUI();

  Histogram graph_;
  TimeInterval countdownAutosize_;
  std::function<float()> customSampler_;
};

}  // namespace core
