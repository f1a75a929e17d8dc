/*
 * Edits one line of text for as long as the field is the current typist. A click makes it so and
 * starts watching all touches; a touch elsewhere, enter or being disabled ends both. Every edit
 * goes through Set, and Arrange carries the text or the hint over to the label.
 */
#include "engine/ui/InputField.h"

#include "engine/base/Utf.h"
#include "engine/scene/Time.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/drawing/Painter.h"

namespace engine {
namespace {

const Registered<InputField> registeredInputField;

}  // namespace

void InputField::OnCreated() {
  if (!Shows) Shows = Owner().FindBelow<Label>(true);
  if (Shows) Shows->IsRich = false;
}

void InputField::OnDisabled() {
  EndTyping();
}

void InputField::Set(const std::string& text) {
  const std::u32string letters = ToCodePoints(text);
  const auto limit = static_cast<size_t>(CharacterLimit);
  // Counts code points, not bytes: with a limit of 3, "äöüß" keeps three letters, which are six
  // bytes.
  const std::string fitting = limit > 0 && letters.size() > limit ? ToUtf8(letters.substr(0, limit)) : text;
  // Compared after the cut, so typing on at the limit tells nobody.
  if (fitting == Text) return;
  Text = fitting;
  // An action may destroy this field, so that is checked before its own callbacks are touched.
  const Ref<InputField> self = this;
  Action::RunAll(Changed, fitting);
  if (self) onChange_(fitting);
}

void InputField::OnClicked(const Touch& /*touch*/) {
  if (Interactable && Group::IsInteractable(Owner())) BeginTyping();
}

void InputField::BeginTyping() {
  if (IsTyping()) return;
  ITypist::SetCurrent(this);
  Input::OnTouch() += Callback<const Touch&>::To<&InputField::OnTouchAnywhere>(this);
}

void InputField::EndTyping() {
  if (!IsTyping()) return;
  ITypist::SetCurrent({});
  Input::OnTouch() -= Callback<const Touch&>::To<&InputField::OnTouchAnywhere>(this);
}

void InputField::OnTouchAnywhere(const Touch& touch) {
  if (touch.phase != TouchPhase::Began) return;
  const Widget* touched = Interface::FindAt(touch.position);
  // The label below is part of the field; touching it doesn't end the typing.
  if (!touched || (touched != this && !touched->Owner().IsBelow(Owner()))) EndTyping();
}

void InputField::OnErased() {
  std::u32string letters = ToCodePoints(Text);
  if (letters.empty()) return;
  letters.pop_back();
  Set(ToUtf8(letters));
}

void InputField::OnEntered() {
  EndTyping();
  // A copy, so that an action that changes the text doesn't change what the next one is given.
  const std::string text = Text;
  Action::RunAll(Entered, text);
}

void InputField::Arrange(Rect& /*rect*/) {
  if (!Shows) return;
  const bool showsHint = Text.empty() && !IsTyping();
  Shows->Text = showsHint ? Hint : Text;
  Shows->Tint.a = showsHint ? 0.45f : 1;
}

void InputField::Draw(Painter& painter, const Region& /*area*/, const Color& /*tint*/) {
  constexpr double kBlink = 0.55;
  // The cursor shows for 0.55 seconds and hides for as long.
  if (!IsTyping() || !Shows || static_cast<int64_t>(Time::RealNow() / kBlink) % 2 != 0) return;
  const Region text = Shows->TextRegion();
  const glm::vec2 end = glm::vec2(Shows->Owner().LocalPosition()) + glm::vec2(text.max.x, text.Middle().y);
  const glm::vec2 half(Shows->Size * 0.035f, Shows->Size * 0.5f);
  const glm::vec2 gap(Shows->Size * 0.08f, 0);
  painter.DrawPlate({end + gap - half, end + gap + half}, {.color = Shows->Tint, .radius = half.x});
}

}  // namespace engine
