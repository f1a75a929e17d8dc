#include "app/session/InterfaceCheck.h"

#include <array>
#include <set>

#include "engine/base/Pattern.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/WorldCanvas.h"
#include "game/popups/BasePopup.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

using engine::Color;
using engine::Interface;
using engine::Label;
using engine::Pattern;
using engine::Region;
using engine::SceneObject;
using game::BvLanguage;
using game::LocalizationHelperBase;

constexpr float kLeastOfSize = 0.7f;  // that a label has for its letters
constexpr float kLeastPixels = 8;

Region WholeScreen() {
  return {{0, 0}, engine::Screen::Size()};
}

bool IsWithin(const Region& inner, const Region& outer, float tolerance) {
  const Region room = outer.Grown(tolerance);
  return inner.min.x >= room.min.x && inner.min.y >= room.min.y && inner.max.x <= room.max.x &&
         inner.max.y <= room.max.y;
}

// What stands in the world comes and goes with the camera.
bool IsInWorld(const SceneObject& object) {
  for (const SceneObject* above = &object; above; above = above->Parent()) {
    if (above->Find<engine::WorldCanvas>()) return true;
  }
  return false;
}

// The button, bubble or popup that a text stands on; none for one that stands over the ground.
engine::Panel* PlateUnder(const SceneObject& object) {
  for (const SceneObject* above = &object; above; above = above->Parent()) {
    if (auto* plate = above->Find<engine::Panel>()) return plate;
  }
  return nullptr;
}

// ---- texts

bool Overhangs(const Interface::Shown& shown, Label& label) {
  constexpr float kTolerance = 3;
  const Region text = label.TextRegion();
  if (!IsWithin(text, shown.area, kTolerance)) return true;
  // Only a text that makes its own room can leave what it stands on.
  engine::Panel* plate = label.Place().IsImplied() ? PlateUnder(label.Owner()) : nullptr;
  if (!plate) return false;
  const auto corners = plate->Place().Corners();
  return !IsWithin(shown.scope.place.Around(text), {corners[0], corners[2]}, kTolerance);
}

bool HasOwnLetters(BvLanguage language) {
  using enum BvLanguage;
  constexpr std::array kOthers{Arabic, Russian, Japanese,          Korean,
                               Thai,   Hindi,   ChineseSimplified, ChineseTraditional};
  return std::ranges::find(kOthers, language) != kOthers.end();
}

// A word in Latin letters, where the language has its own. Names stay as they are, and so do the hours of
// a clock, what the player has to write as it stands, and the button that only those see who build the game.
std::string FindForeignWord(const std::string& text) {
  static const Pattern kMark = *Pattern::Compile("<[^>]*>");
  static const Pattern kWord = *Pattern::Compile("[A-Za-z]{2,}");
  static const std::set<std::string> kEverywhere{"Pebbleford", "CONFIRM", "OK", "am", "pm", "debug"};
  const std::string plain = kMark.Replace(text, "");
  for (auto word = kWord.Find(plain); word; word = kWord.Find(plain, word->Start() + word->Text().size())) {
    if (!kEverywhere.contains(std::string(word->Text()))) return std::string(word->Text());
  }
  return {};
}

// Rows of names are no texts of the game.
bool IsWrittenByPlayers(const Label& label) {
  return !label.IsRich || label.Text == game::PlayerPrefsProperties::PlayerName();
}

float LightOf(const Color& color) {
  const Color parts = color.ToLinear();
  return 0.2126f * parts.r + 0.7152f * parts.g + 0.0722f * parts.b;
}
float ContrastOf(const Color& one, const Color& other) {
  const auto [dark, light] = std::minmax({LightOf(one), LightOf(other)});
  return (light + 0.05f) / (dark + 0.05f);
}

// Of the plate that lies there, below the widget with that number. None when there is a picture or the store.
std::optional<Color> PlateColorAt(const glm::vec2& pixel, size_t below) {
  constexpr float kWhole = 0.95f;
  for (size_t i = below; i-- > 0;) {
    const Interface::Shown& other = Interface::All()[i];
    const engine::Widget* widget = other.widget.Get();
    if (!widget || widget->Tint.a == 0 || dynamic_cast<const Label*>(widget) || !other.Covers(pixel))
      continue;
    const bool isPlate = dynamic_cast<const engine::Panel*>(widget) && widget->Tint.a >= kWhole;
    return isPlate ? std::optional(widget->Tint) : std::nullopt;
  }
  return std::nullopt;
}

// Letters with a rim are read by that.
bool IsPale(size_t place, Label& label) {
  constexpr float kLeastContrast = 4.5f;
  const Interface::Shown& shown = Interface::All()[place];
  if (shown.scope.isDull) return false;
  const glm::vec2 middle = shown.scope.place * label.TextRegion().Middle();
  std::optional<Color> ground = PlateColorAt(middle, place);
  if (label.Outline > 0) {
    const Color& rim = label.OutlineColor;
    if (rim.a < 1 && !ground) return false;
    ground = engine::Mix(ground.value_or(rim), rim.WithAlpha(1), rim.a);
  }
  return ground && ContrastOf(label.Tint, *ground) < kLeastContrast;
}

std::string FaultOf(const Interface::Shown& shown, Label& label) {
  label.Least = kLeastOfSize;
  if (Overhangs(shown, label)) return "has no room for";
  if (IsInWorld(label.Owner())) return {};
  const bool isCutByView = shown.scope.clip != WholeScreen();
  const Region onScreen = shown.scope.place.Around(label.TextRegion());
  if (!isCutByView && !IsWithin(onScreen, WholeScreen(), 1)) return "is off the screen with";
  const float pixels = label.LetterSize() * shown.scope.place.Scale();
  if (shown.isAtRest && pixels > 1 && pixels < kLeastPixels) return "is too small for";
  if (HasOwnLetters(LocalizationHelperBase::GetCurrentBvLanguage()) && !IsWrittenByPlayers(label)) {
    if (const std::string word = FindForeignWord(label.Text); !word.empty())
      return "says \"" + word + "\" in";
  }
  return {};
}

// ---- buttons

bool IsWithin(const SceneObject& object, const SceneObject& whole) {
  return &object == &whole || object.IsBelow(whole);
}

std::string FaultOf(const Interface::Shown& shown, const engine::Button& button) {
  if (shown.scope.clip != WholeScreen() || !button.CanBePressed()) return {};
  const Region onScreen = shown.scope.place.Around(shown.area);
  if (!IsWithin(onScreen, WholeScreen(), 1)) return "is partly off the screen";
  constexpr float kReach = 0.3f;
  for (const glm::vec2 way : {glm::vec2(0, 0), {-1, -1}, {-1, 1}, {1, -1}, {1, 1}}) {
    const glm::vec2 point = shown.scope.place * (shown.area.Middle() + shown.area.Size() * way * kReach);
    const engine::Widget* front = Interface::FindAt(point);
    if (front && !IsWithin(front->Owner(), button.Owner())) return "is below " + front->Owner().Path();
  }
  return {};
}

// What lies behind a popup is out of reach on purpose.
bool IsInFront(const SceneObject& object) {
  const game::BasePopup* popup = game::BasePopup::LastThatHoldsPlayer();
  return !popup || IsWithin(object, popup->Owner());
}

}  // namespace

std::vector<std::string> InterfaceCheck::FindFaults() {
  std::vector<std::string> faults;
  for (size_t i = 0; i < Interface::All().size(); ++i) {
    const Interface::Shown& shown = Interface::All()[i];
    if (!shown.widget || shown.scope.opacity == 0) continue;
    const SceneObject& object = shown.widget->Owner();
    if (auto* label = dynamic_cast<Label*>(shown.widget.Get()); label && !label->Text.empty()) {
      const std::string fault = FaultOf(shown, *label);
      if (!fault.empty()) faults.push_back(object.Path() + " " + fault + ": " + label->Text);
      if (IsPale(i, *label)) faults.push_back(object.Path() + " is too pale: " + label->Text);
    }
    const auto* button = object.Find<engine::Button>();
    if (!button || object.Find<engine::Widget>() != shown.widget.Get() || !IsInFront(object)) continue;
    const std::string fault = FaultOf(shown, *button);
    if (!fault.empty()) faults.push_back(object.Path() + " " + fault);
  }
  return faults;
}

}  // namespace app
