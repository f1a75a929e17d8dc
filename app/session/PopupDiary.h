#pragma once

#include <string>
#include <vector>

namespace app {

// The popups that somebody has had before him, and how long nothing had come up by itself before those that
// did.
class PopupDiary {
 public:
  // To be called at least once a second.
  void Look();

  // Whether anything came by itself within a minute after a film or another popup that did.
  bool IsNagged() const;
  // A line.
  std::string Tell() const;
  // The shortest such time.
  std::string TellPeace() const;

 private:
  struct Entry {
    double time;
    std::string popup;
    bool isUninvited;
    double peace;
  };

  double LeastPeace() const;  // in seconds; for none that is forever

  std::vector<Entry> entries_;
  std::string popup_ = "none";
  static constexpr double kNever = -100;
  std::string offers_ = "0";  // so far
  double lastOffer_ = kNever;
  double peace_ = 0;  // before that
  double lastDisturbance_ = 0;
};

}  // namespace app
