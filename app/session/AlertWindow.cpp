#include "app/session/AlertWindow.h"

#include "engine/scene/Blueprint.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/services/AndroidBackButton.h"

namespace app {
namespace {

using engine::SceneObject;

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
        window.Destroy();
        choose();
      });
  button.Add<game::AndroidBackButton>();
}

}  // namespace

// The back key declines, where there is a choice: it belongs to the button that was offered last.
void AlertWindow::Show(const platform::AndroidAlert& alert, platform::AndroidAlerts::Answer answer) {
  SceneObject& window = engine::Blueprint::GetTemplate("ui/alert")->Copy();
  Write(window, "Plate/Title", alert.title);
  Write(window, "Plate/Message", alert.message);
  Offer(window, "Plate/Buttons/Accept", alert.acceptButtonText, [answer] { answer(true); });
  Offer(window, "Plate/Buttons/Cancel", alert.cancelButtonText, [answer] { answer(false); });
}

}  // namespace app
