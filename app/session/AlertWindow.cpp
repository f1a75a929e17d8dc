#include "app/session/AlertWindow.h"

#include <deque>

#include "engine/base/PerRun.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "game/services/AndroidBackButton.h"

namespace app {
namespace {

using engine::SceneObject;

struct Waiting {
  platform::AndroidAlert alert;
  platform::AndroidAlerts::Answer answer;
};
engine::PerRun<std::deque<Waiting>> alerts;  // the first one is shown

void Write(const SceneObject& window, const char* place, const std::string& text) {
  window.FindChild(place)->Find<engine::Label>()->Text = text;
}

void Offer(SceneObject& window, const std::string& place, const std::string& text,
           std::function<void()> choose) {
  SceneObject& button = *window.FindChild(place);
  button.SetActive(!text.empty());
  if (text.empty()) return;
  Write(button, "Text", text);
  button.Find<engine::Button>()->OnClick() +=
      engine::Callback<>(&window, [&window, choose = std::move(choose)] {
        // It is there until the frame ends, and keeps further presses from what comes next.
        window.FindChild("Plate")->Find<engine::Group>()->Interactable = false;
        window.Destroy();
        choose();
      });
  button.Add<game::AndroidBackButton>();
}

void ShowFirst();

void Answer(bool isAccepted) {
  const auto answer = std::move(alerts->front().answer);
  alerts->pop_front();
  if (!alerts->empty()) ShowFirst();
  answer(isAccepted);
}

// The back key declines, where there is a choice: it belongs to the button that was offered last.
void ShowFirst() {
  const platform::AndroidAlert& alert = alerts->front().alert;
  SceneObject& window = engine::Blueprint::GetTemplate("ui/alert")->Copy();
  Write(window, "Plate/Title", alert.title);
  Write(window, "Plate/Message", alert.message);
  Offer(window, "Plate/Buttons/Accept", alert.acceptButtonText, [] { Answer(true); });
  Offer(window, "Plate/Buttons/Cancel", alert.cancelButtonText, [] { Answer(false); });
}

}  // namespace

std::string AlertWindow::Message() {
  return alerts->empty() ? "none" : alerts->front().alert.message;
}

void AlertWindow::Show(const platform::AndroidAlert& alert, platform::AndroidAlerts::Answer answer) {
  alerts->push_back({alert, std::move(answer)});
  if (alerts->size() == 1) ShowFirst();
}

}  // namespace app
