#include "app/session/Fumbler.h"

#include "app/session/Script.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"
#include "game/stage/Offers.h"

namespace app {
namespace {

using engine::Facts;
using engine::Interface;

constexpr int kLongestWayBack = 60;
constexpr size_t kRemembered = 25;
// An offer may leave him in peace for a minute first. Some end only when he has followed an arrow.
constexpr int kPatience = 75;

// He wants to play on, whatever he is asked, and not to wait while each frame is drawn for a film. The menu
// of those who build the game can do worse.
bool IsUnwanted(const std::string& path) {
  return path.starts_with("DebugMenu/") || path.ends_with("Quit/Content/Leave") ||
         path.ends_with("Alert/Plate/Buttons/Accept") || path.ends_with("CloudSave/Content/Cloud/Choose") ||
         path.ends_with("Ways/Record");
}

std::vector<const Interface::Shown*> FindButtons() {
  std::vector<const Interface::Shown*> buttons;
  for (const Interface::Shown& shown : Interface::All()) {
    const auto* button = shown.widget ? shown.widget->Owner().Find<engine::Button>() : nullptr;
    if (!button || !button->CanBePressed() || shown.scope.opacity <= 0) continue;
    const engine::Widget* front = Interface::FindAt(shown.scope.place * shown.area.Middle());
    const bool isFree = front && (front == shown.widget.Get() || front->Owner().IsBelow(button->Owner()));
    if (isFree && !IsUnwanted(button->Owner().Path())) buttons.push_back(&shown);
  }
  return buttons;
}

bool IsFree() {
  return Facts::Get("popup") == "none" && Facts::Get("dimmed") == "no" && Facts::Get("alert") == "none" &&
         Facts::Get("menu") == "free" && Facts::Get("stick") == "free" && Facts::Get("taps") != "caught" &&
         Facts::Get("loading") == "no";
}

// It would lie over the game in a moment.
bool IsOfferOnItsWay() {
  using game::OfferMoment;
  return game::Offers::IsShowing(OfferMoment::Arrival) || game::Offers::IsShowing(OfferMoment::Return);
}

}  // namespace

bool Fumbler::Step(double time) {
  if (time < next_) return false;
  if (left_ > 0) {
    --left_;
    next_ = time + random_.Range(0.02f, 0.8f);
    PressSomething();
    return false;
  }
  engine::Input::HoldStick({0, 0});
  next_ = time + 1;
  if (IsFree()) {
    const bool wasOfferOnItsWay = std::exchange(isOfferOnItsWay_, IsOfferOnItsWay());
    return (!isOfferOnItsWay_ && !wasOfferOnItsWay) || ++waits_ > kPatience;
  }
  waits_ = 0;
  GoBack();
  return false;
}

void Fumbler::PressSomething() {
  const auto buttons = FindButtons();
  if (buttons.empty() || random_.Value() < 0.15f) {
    last_.emplace_back("back");
    engine::Input::PressBack();
  } else {
    const auto* chosen = buttons[static_cast<size_t>(random_.Range(0, static_cast<int>(buttons.size())))];
    last_.push_back(chosen->widget->Owner().Path());
    engine::Input::Press(chosen->scope.place * chosen->area.Middle());
    engine::Input::Release();
  }
  if (last_.size() > kRemembered) last_.pop_front();
}

// Some things want an answer before they go.
void Fumbler::GoBack() {
  if (++backs_ > kLongestWayBack) {
    std::string story;
    for (const std::string& press : last_) story += "\n  " + press;
    for (const char* fact : {"scene", "alert", "popup", "dimmed", "menu", "stick", "loading"}) {
      story += std::string("\n") + fact + " = " + Facts::Get(fact).value_or("?");
    }
    throw StepFailure("something stays in the way after" + story);
  }
  if (Facts::Get("alert") != "none") return engine::Input::PressBack();
  const bool isPopupOpen = Facts::Get("popup") != "none";
  if (!isPopupOpen && Facts::Get("stick") == "free") {
    // The menu is shut for whoever stands at a cash machine, and he only has to walk on.
    engine::Input::HoldStick({random_.Range(-1.0f, 1.0f), random_.Range(-1.0f, 1.0f)});
    return;
  }
  // An arrow that points at a button holds him until he presses it.
  !isPopupOpen || backs_ % 4 == 0 ? PressSomething() : engine::Input::PressBack();
}

}  // namespace app
