#pragma once

#include "engine/scene/Component.h"

namespace game {

// Lets the button of its object close the popup that it is in.
class PopupCloseButton : public engine::Component {
 public:
  static engine::FieldList<PopupCloseButton> Fields() { return {}; }

  void OnStart() override;

 private:
  void Close();
};

}  // namespace game
