#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Action.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"

namespace engine {

// A line that the player writes. It is shown by a label below it, which obeys no marks.
class InputField : public Widget, public IPressable, public ITypist {
 public:
  std::string Text;
  std::string Hint;        // in its place while there is none
  int CharacterLimit = 0;  // 0 for none
  bool Interactable = true;
  Ref<Label> Shows;
  std::vector<Action> Changed;  // is given the text
  std::vector<Action> Entered;

  static auto Fields() {
    return Widget::Fields() +
           engine::Fields<&InputField::Text, &InputField::Hint, &InputField::CharacterLimit,
                          &InputField::Interactable, &InputField::Shows, &InputField::Changed,
                          &InputField::Entered>();
  }

  // Cut to the limit. Tells of the change at once, as typing does; a listener may set it once more.
  void Set(const std::string& text);
  CallbackList<const std::string&>& OnChange() { return onChange_; }
  void BeginTyping();
  void EndTyping();
  bool IsTyping() const { return ITypist::Current() == this; }

  void OnClicked(const Touch& touch) override;
  void OnTyped(const std::string& text) override { Set(Text + text); }
  void OnErased() override;
  void OnEntered() override;

  void OnCreated() override;
  void OnDisabled() override;
  void Arrange(Rect& rect) override;
  void Draw(Painter& painter, const Region& area, const Color& tint) override;

 private:
  void OnTouchAnywhere(const Touch& touch);

  CallbackList<const std::string&> onChange_;
};

}  // namespace engine
