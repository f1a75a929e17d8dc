#pragma once

#include <set>
#include <string>
#include <vector>

namespace app {

class Session;

// Somebody who goes wherever the menu shows a red mark, since that promises him something for nothing, and
// who remembers each that kept no promise.
class MarkedGifts {
 public:
  explicit MarkedGifts(Session& session) : session_(session) {}

  // Follows them until there are none, or until one is still there that nothing comes from. A bot that plays
  // holds still meanwhile. Nothing happens while the menu can't be pressed.
  void TakeAll();
  // Takes what the popup in front gives, if that is the only way out of it, and goes back.
  void CloseOne();
  // Goes back until no popup is left.
  void CloseAll();

  int TakenNum() const { return takenNum_; }
  // "DailySpin in Map2_Bakery: nothing came of it"
  const std::vector<std::string>& Broken() const { return broken_; }

 private:
  // What is wrong with it; empty when he has got something.
  std::string Follow(const std::string& button);
  // False when there is none.
  bool FollowArrows();

  Session& session_;
  int takenNum_ = 0;
  std::set<std::string> vain_;  // marks that he got nothing from, last time
  double lastVain_ = 0;         // when a mark was still there in the end
  std::vector<std::string> broken_;
};

}  // namespace app
