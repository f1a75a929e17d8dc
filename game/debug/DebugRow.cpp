/*
 * Builds the row of one command in the debug menu and keeps its controls and the command in step.
 * Make picks a control for each argument. A control writes what is chosen as text into words_, at
 * the place of its argument, and leaves a function in show_ that puts a current value back into
 * the control. Refresh runs these functions, and Do hands the words to the Debugger. Fields and
 * sliders only note that something was written, for DoWritten to carry out later, while a lone
 * switch acts at once.
 */
#include "game/debug/DebugRow.h"

#include <algorithm>

#include "engine/scene/Blueprint.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/Debugger.h"

namespace game {
namespace {

using engine::Callback;
using engine::SceneObject;
using Kind = DebugArgument::Kind;

const engine::Registered<DebugRow> registeredDebugRow;

// The looks stand here, so that a game without these tools has nothing of them among its content either.
SceneObject& Place(std::string_view looks, SceneObject& above) {
  return engine::Blueprint::Parse(looks, "debug menu")->Copy(&above);
}

constexpr std::string_view kButton = R"(
object Row from ui/button
  Rect Size="860 92"
  Panel Tint=#4C9BFF
  object Text
    Label Size=38
)";

constexpr std::string_view kPlate = R"(
object Row
  Rect Size="860 108"
  Panel Radius=36 Raised=0 Tint=#F4EADF
  object Text
    Rect Anchor=Left Position="30 0" Size="330 90"
    Label Align=Left Size=34 Tint=#4A3B45
  object Tools
    Rect Anchor=Right Position="-16 0" Size="480 100"
    Row Spacing=12 Along=End
)";

constexpr std::string_view kField = R"(
object Field from ui/input-field
  InputField Hint="" CharacterLimit=80
)";

constexpr std::string_view kSlider = R"(
object Value
  Rect Size="460 60"
  object Slider from ui/slider
    Rect Anchor=Left Size="360 40"
  object Text
    Rect Anchor=Right Size="84 50"
    Label Size=32 Tint=#4A3B45
)";

constexpr std::string_view kChoice = R"(
object Choice
  Rect Size="350 80"
  object Before from ui/button
    Rect Anchor=Left Size="60 76"
    Panel Tint=#B7ABC2 Radius=24
    object Text
      Rect Anchor=Fill Size="-8 -8"
      Label Text="‹"
  object Name
    Rect Anchor=Fill Size="-136 0"
    Label Size=30 Tint=#4A3B45
  object After from ui/button
    Rect Anchor=Right Size="60 76"
    Panel Tint=#B7ABC2 Radius=24
    object Text
      Rect Anchor=Fill Size="-8 -8"
      Label Text="›"
)";

constexpr std::string_view kDo = R"(
object Do from ui/button
  Rect Size="110 80"
  Panel Tint=#4C9BFF Radius=30
  object Text
    Rect Anchor=Fill Size="-16 -12"
    Label Text=Do Size=36
)";

}  // namespace

// A command without arguments becomes one big button. Others get a plate with their controls on
// the right and, unless a lone switch or a slider ends the work early, a button to carry them out.
DebugRow& DebugRow::Make(const DebugCommand& command, SceneObject& list) {
  const std::vector<DebugArgument> arguments = command.Arguments();
  SceneObject& object = Place(arguments.empty() ? kButton : kPlate, list);
  object.Name = command.Name();
  object.FindChild("Text")->Find<engine::Label>()->Text = command.Does();
  auto& row = object.Add<DebugRow>();
  row.command_ = &command;
  // The controls write into words_ by index, so it needs its full size before they are made. A
  // word that nobody has touched stays empty.
  row.words_.resize(arguments.size());
  const Callback<> act = Callback<>::To<&DebugRow::Do>(&row);
  if (arguments.empty()) {
    object.Find<engine::Button>()->OnClick() += act;
    return row;
  }
  SceneObject& tools = *object.FindChild("Tools");
  // Two arguments get 173 each. With two gaps of 12 and the button of 110 they fill the 480 of
  // Tools exactly.
  const float width = 346 / static_cast<float>(arguments.size());
  for (size_t i = 0; i < arguments.size(); ++i) {
    switch (arguments[i].kind) {
      case Kind::Switch:
        // A lone switch carries out its command when it is flipped, so it returns before the
        // button is made. Beside other arguments it has to wait for them, and falls through to be
        // a choice.
        if (arguments.size() == 1) return row.AddSwitch(tools), row;
        [[fallthrough]];
      case Kind::Choice: row.AddChoice(tools, i, width); break;
      default:
        // The greatest value belongs to the whole command and AddSlider writes the first word, so
        // it suits only commands with a single argument. No button follows here either: the value
        // waits for DoWritten.
        if (command.Greatest() > 0) return row.AddSlider(tools), row;
        row.AddField(tools, i, width);
    }
  }
  Place(kDo, tools).Find<engine::Button>()->OnClick() += act;
  return row;
}

// ---- what it has to be told

void DebugRow::AddSwitch(SceneObject& tools) {
  auto* toggle = Place("object Switch from ui/switch\n", tools).Find<engine::Toggle>();
  toggle->OnChange() += Callback<bool>(this, [this](bool isOn) {
    const std::string word = isOn ? "on" : "off";
    // Only a word that differs from the last one runs the command. Thus a change that comes from
    // Refresh, and not from a finger, does nothing.
    if (std::exchange(words_[0], word) != word) Do();
  });
  show_.push_back([this, toggle = engine::Ref(toggle)](const std::string& now) {
    if (now.empty()) return;
    // The word has to be there before the toggle is set. If Set calls OnChange, the handler above
    // finds "on" where it would write "on", and stops.
    words_[0] = now;
    toggle->Set(now == "on");
  });
}

void DebugRow::AddSlider(SceneObject& tools) {
  const SceneObject& value = Place(kSlider, tools);
  auto* slider = value.FindChild("Slider")->Find<engine::Slider>();
  auto* text = value.FindChild("Text")->Find<engine::Label>();
  slider->Greatest = command_->Greatest();
  slider->OnChange() += Callback<float>(this, [this, text = engine::Ref(text)](float chosen) {
    // The label and the word get the same text, so the command is told just what can be read
    // beside the slider.
    words_[0] = text->Text = engine::ToText(chosen, "0.00");
    isWritten_ = true;
  });
  show_.push_back([slider = engine::Ref(slider), text = engine::Ref(text)](const std::string& now) {
    slider->Set(DebugArgument::Read<float>(now));
    // Written after Set, so the text of the command stays even if OnChange has put its own there.
    text->Text = now;
  });
}

void DebugRow::AddField(SceneObject& tools, size_t place, float width) {
  SceneObject& object = Place(kField, tools);
  engine::Rect::Of(object).Size = {width, 80};
  auto* field = object.Find<engine::InputField>();
  field->OnChange() += Callback<const std::string&>(this, [this, place](const std::string& text) {
    words_[place] = text;
    isWritten_ = true;
  });
  show_.push_back([field = engine::Ref(field)](const std::string& now) {
    if (!now.empty()) field->Set(now);
  });
}

void DebugRow::AddChoice(SceneObject& tools, size_t place, float width) {
  SceneObject& choice = Place(kChoice, tools);
  engine::Rect::Of(choice).Size = {width, 80};
  const engine::Ref<engine::Label> name = choice.FindChild("Name")->Find<engine::Label>();
  // The only place that changes a choice, so the name on the screen and the word for the command
  // can't differ.
  const auto show = [this, place, name](const std::string& chosen) { words_[place] = name->Text = chosen; };
  const auto step = [this, place, show](int way) {
    // Asked for at each step, because the choices may come from a function whose answer changes.
    const std::vector<std::string> choices = command_->Arguments()[place].choices;
    if (choices.empty()) return;
    const auto count = static_cast<int>(choices.size());
    const auto at = static_cast<int>(std::ranges::find(choices, words_[place]) - choices.begin());
    // Adding the count keeps the sum from going below zero. Of 3 choices, a step back from the
    // first gives (0 - 1 + 3) % 3 = 2, and a step on from the last gives (2 + 1 + 3) % 3 = 0. A
    // word that isn't among them counts as the first.
    show(choices[static_cast<size_t>(((at == count ? 0 : at) + way + count) % count)]);
  };
  choice.FindChild("Before")->Find<engine::Button>()->OnClick() += Callback<>(this, [step] { step(-1); });
  choice.FindChild("After")->Find<engine::Button>()->OnClick() += Callback<>(this, [step] { step(1); });
  show_.push_back([this, place, show, step](const std::string& now) {
    if (!now.empty()) show(now);
    // Without a current value a step of 0 takes the first choice, so that the command isn't told
    // an empty word.
    if (words_[place].empty()) step(0);
  });
}

// ---- what follows

void DebugRow::Refresh() {
  const std::string now = command_->Now();
  for (const auto& show : show_) show(now);
  // This comes last, since setting a slider or a field may call OnChange, which marks the row as
  // written. DoWritten would then carry out a value that was only shown.
  isWritten_ = false;
}

void DebugRow::DoWritten() {
  if (isWritten_ && command_->IsSetting()) Do();
}

void DebugRow::Do() {
  // Cleared before the command runs, so that a DoWritten during it or after it doesn't carry out
  // the same value twice.
  isWritten_ = false;
  Debugger::Instance()->Do(*command_, words_);
}

}  // namespace game
