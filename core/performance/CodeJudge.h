#pragma once

#include <string>
#include <string_view>

#include "core/TimeInterval.h"
#include "engine/base/Value.h"

namespace core {

// Measures a piece of code, for whoever works on it:
//
//   const CodeJudge judge("find path");
//   ...
//   CodeJudge::Report("find path").average
class CodeJudge {
 public:
  // The end of the block counts as that many calls.
  explicit CodeJudge(std::string_view identifier, uint32_t increment = 1);
  ~CodeJudge() { Dispose(); }
  CodeJudge(const CodeJudge&) = delete;
  CodeJudge& operator=(const CodeJudge&) = delete;
  // Ends the measurement before the block does.
  void Dispose();

  struct Figures {
    TimeInterval totalTime;
    int64_t callCount = 0;
    TimeInterval avgTime;
    int64_t variance = 0;  // in ticks, squared
    TimeInterval stdev;
    int64_t bytes = 0;  // nobody counts them here
  };
  // Zeros for what nobody has measured.
  static Figures Report(std::string_view identifier);
  static int64_t GetCount(std::string_view identifier) { return Report(identifier).callCount; }
  static std::string ReportJson(std::string_view identifier,
                                TimeInterval::Units units = TimeInterval::Units::Milliseconds,
                                std::string_view fmt = "F1");
  // A line of the screen, from within MeGUI::OnGUI; each one has its own, from above.
  static void ReportOnGUI(std::string_view identifier,
                          TimeInterval::Units units = TimeInterval::Units::Milliseconds,
                          std::string_view fmt = "F1");

  // From zero, but on the same line.
  static void Reset(std::string_view identifier);
  static void Remove(std::string_view identifier);
  static void RemoveAll();

 private:
  // Ticks of the machine's own clock.
  static int64_t GetTicks();

  std::string identifier_;  // empty once it has ended
  uint32_t increment_;
  int64_t start_;
};

}  // namespace core
