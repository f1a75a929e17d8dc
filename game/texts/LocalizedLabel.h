#pragma once

#include "engine/ui/Label.h"

namespace game {

// The base of the components that keep a label in the player's language. They name texts by their keys; a key
// without a text is shown as it stands. Labels read from the right by themselves where the language does.
class LocalizedLabel : public engine::Component {
 public:
  engine::Ref<engine::Label> textUI;  // the one on the same object, where content names none

  static auto Fields() { return engine::Fields<&LocalizedLabel::textUI>(); }

  // What is shown: the texts of these one behind the other.
  virtual std::vector<std::string> Keys() const = 0;
  virtual void UpdateUI();
  // What was shown last, with its placeholders.
  const std::string& GetDefaultString() const { return defaultString; }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::string defaultString;
  std::string lastLanguage;
};

}  // namespace game
