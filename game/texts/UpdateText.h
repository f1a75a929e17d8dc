#pragma once

#include "game/texts/LocalizedLabel.h"

namespace game {

// One text, on a label that keeps its own look: a title, the word on a button.
class UpdateText : public LocalizedLabel {
 public:
  std::string stringKey;

  static auto Fields() { return LocalizedLabel::Fields() + engine::Fields<&UpdateText::stringKey>(); }

  std::vector<std::string> Keys() const override { return {stringKey}; }
};

}  // namespace game
