#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace game {

// Opens the links of the text on the same object.
class TextUrlOpen : public engine::Component, public engine::IPressable {
 public:
  static engine::FieldList<TextUrlOpen> Fields() { return {}; }

  void OnCreated() override;
  void OnClicked(const engine::Touch& touch) override;

 private:
  engine::Ref<engine::Label> text;
};

}  // namespace game
