/*
 * Runs one step per request, first its own and then the added ones, under a single index: with
 * three own steps, index 3 is the first added one.
 */
#include "game/popups/ShowPopupSequence.h"

#include "framework/SceneObjectApi.h"

namespace game {

void ShowPopupSequence::ShowNextPopup(engine::Component& host) {
  framework::SceneObjectApi::DelayFrame(&host, 1, [this] { RunNext(); });
}

void ShowPopupSequence::AddShowPopupSequence(engine::Component& host, engine::Callback<> action) {
  additionalSequence.push_back(std::move(action));
  if (IsEnd()) ShowNextPopup(host);
}

void ShowPopupSequence::RunNext() {
  const size_t next = currPopupIndex;
  const size_t count = popupSequence.size();
  if (next < count) {
    ++currPopupIndex;
    popupSequence[next]();
  } else if (next - count < additionalSequence.size()) {
    // A copy, since the step may add another and so move the vector's elements.
    const auto action = additionalSequence[next - count];
    action();
    ++currPopupIndex;
  } else {
    additionalSequence.clear();
    currPopupIndex = count;
  }
}

}  // namespace game
