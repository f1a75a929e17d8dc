#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace game {

// Popups that are offered one after another. Each step is followed by the next one when somebody asks for it,
// which is when its popup has closed. Nothing in the game uses it yet.
class ShowPopupSequence {
 public:
  ShowPopupSequence() = default;
  explicit ShowPopupSequence(std::vector<engine::Callback<>> steps) : popupSequence(std::move(steps)) {}

  // One frame later. `host` is the component that holds the sequence.
  void ShowNextPopup(engine::Component& host);
  // Another step for once, behind the others. At once when these are through.
  void AddShowPopupSequence(engine::Component& host, engine::Callback<> action);
  void ResetIndex() { currPopupIndex = 0; }
  bool IsEnd() const { return currPopupIndex == popupSequence.size(); }

 private:
  void RunNext();

  std::vector<engine::Callback<>> popupSequence;
  std::vector<engine::Callback<>> additionalSequence;
  size_t currPopupIndex = 0;  // goes on through the additional ones
};

}  // namespace game
