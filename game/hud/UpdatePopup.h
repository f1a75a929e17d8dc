#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Tells once what a new version has brought.
class UpdatePopup : public BaseFunctionPopup {
 public:
  static auto Fields() { return BaseFunctionPopup::Fields() + engine::NoFields<UpdatePopup>(); }

 protected:
  std::string LogName() const override { return "update_popup"; }
};

}  // namespace game
