#include "core/performance/CodeJudge.h"

#include <chrono>

#include "core/HashMap.h"
#include "core/JsonAuthority.h"
#include "core/Strings.h"
#include "core/performance/MeGUI.h"
#include "engine/base/Text.h"

namespace core {
namespace {

struct Case {
  int64_t time = 0;
  int64_t count = 0;
  double deviations = 0;  // squared, from the mean of the calls before
  int line = -1;          // on the screen; none while it hasn't been shown

  bool operator==(const Case&) const = default;
};

struct State {
  HashMap<std::string, Case> cases;
  int nextLine = 0;
  float scale = 1;
};
engine::PerRun<State> state;

}  // namespace

int64_t CodeJudge::GetTicks() {
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::nanoseconds(now).count() / 100;
}

CodeJudge::CodeJudge(std::string_view identifier, uint32_t increment)
    : identifier_(identifier), increment_(increment), start_(GetTicks()) {}

void CodeJudge::Dispose() {
  const int64_t elapsed = GetTicks() - start_;
  const std::string identifier = std::exchange(identifier_, {});
  if (identifier.empty()) return;
  Case* known = state->cases.FindRef(identifier);
  if (!known) {
    state->cases.Map(identifier, {.time = elapsed, .count = increment_});
    return;
  }
  const double deviation = known->count != 0 ? static_cast<double>(known->time / known->count - elapsed) : 0;
  known->time += elapsed;
  known->deviations += deviation * deviation;
  known->count += increment_;
}

CodeJudge::Figures CodeJudge::Report(std::string_view identifier) {
  const Case* known = state->cases.FindRef(identifier);
  if (!known) return {};
  const auto count = static_cast<double>(std::max<int64_t>(known->count, 1));
  const int64_t variance = std::llround(known->deviations / count);
  return {.totalTime = TimeInterval(known->time),
          .callCount = known->count,
          .avgTime = TimeInterval(std::llround(static_cast<double>(known->time) / count)),
          .variance = variance,
          .stdev = TimeInterval(std::llround(std::sqrt(static_cast<double>(variance))))};
}

std::string CodeJudge::ReportJson(std::string_view identifier, TimeInterval::Units units,
                                  std::string_view fmt) {
  const Figures figures = Report(identifier);
  return JsonAuthority::Write(
      engine::Value(engine::Value::Map{{"identifier", identifier},
                                       {"callCount", figures.callCount},
                                       {"totalTime", figures.totalTime.ToString(units, fmt)},
                                       {"average", figures.avgTime.ToString(units, fmt)},
                                       {"variance", TimeInterval(figures.variance).ToString(units, fmt)},
                                       {"stdev", figures.stdev.ToString(units, fmt)},
                                       {"bytes", figures.bytes}}));
}

void CodeJudge::ReportOnGUI(std::string_view identifier, TimeInterval::Units units, std::string_view fmt) {
  constexpr float kFill = 0.85f;
  constexpr float kMargin = 5;
  constexpr float kLine = 24;
  Case* known = state->cases.FindRef(identifier);
  if (!known) return;
  if (known->line < 0) known->line = state->nextLine++;
  const Figures figures = Report(identifier);
  const std::string text = engine::Format(
      "{0}: count={1}, total={2}, mean={3}, stdev={4}, bytes={5}", identifier, figures.callCount,
      figures.totalTime.ToString(units, fmt), figures.avgTime.ToString(units, fmt),
      figures.stdev.ToString(units, fmt), Strings::FormatBytesKibi(figures.bytes));
  if (known->line == 0) state->scale = MeGUI::CalcContentScale(text, MeGUI::TextStyle, kFill);
  MeGUI::ScaleAround(glm::vec2(kMargin), state->scale);
  const glm::vec2 corner(kMargin, kMargin + kLine * static_cast<float>(known->line));
  MeGUI::Label({corner, corner + glm::vec2(MeGUI::ScreenSize().x - 2 * kMargin, kLine)}, text);
}

void CodeJudge::Reset(std::string_view identifier) {
  if (Case* known = state->cases.FindRef(identifier)) *known = {.line = known->line};
}

void CodeJudge::Remove(std::string_view identifier) {
  const Case* known = state->cases.FindRef(identifier);
  const bool hadLine = known && known->line >= 0;
  state->cases.Unmap(identifier);
  if (!hadLine) return;
  // The others are handed out anew, from the top.
  for (auto [name, other] : state->cases) other.line = -1;
  state->nextLine = 0;
}

void CodeJudge::RemoveAll() {
  state->cases.Clear();
  state->nextLine = 0;
}

}  // namespace core
