#pragma once

#include <limits>

namespace game {

enum class ResetIntIntervalType { RV = 0, NewSession = 1, ChangeMap = 2, LoadingEnd = 3, Timer = 4 };

// How long it is until the game may show an advertisement by itself again. The configuration decides between
// three ways: by a sand timer, always the same time, or by levels that grow with the number of those shown.
// Times are seconds on the real clock.
class InterstitialPace {
 public:
  void Init();
  // `away` is how long the player was not in the game just now.
  void Reset(ResetIntIntervalType type, double away = 0);
  // Another one was shown.
  void OnShown();
  int ShownCount() const { return shown_; }

  bool IsDue() const;
  int RemainTime() const;
  bool IsLowerThanThresholdForMapSwitch() const;
  void Postpone(double seconds) { last_ += seconds; }
  // As if the time had just passed.
  void MakeDue();

  // Time that he spends in popups doesn't count.
  void Pause();
  void Resume();
  bool IsPaused() const { return isPaused_; }

 private:
  static constexpr int kNever = std::numeric_limits<int>::max();

  void InitLevel();
  double LevelInterval() const;
  void UpdateLevel();
  double ResetLevel();
  int NextLevelFrom(int count, int level) const;
  void ResetForMap();

  double last_ = std::numeric_limits<double>::max();  // when the interval has begun
  double interval_ = 30;
  int shown_ = 0;
  size_t level_ = 0;
  int nextLevelAt_ = kNever;
  bool isPaused_ = false;
  double pauseStart_ = 0;
};

}  // namespace game
