#pragma once

#include "analytics/ZephraCloud.h"
#include "engine/scene/Component.h"

namespace analytics {

// Hears what happens to the program and tells the client.
class ApplicationEvents : public engine::Component {
 public:
  static engine::FieldList<ApplicationEvents> Fields() { return {}; }

  void OnFocus(bool hasFocus) override { ZephraCloud::OnFocusChanged(hasFocus); }
  void OnQuit() override { ZephraCloud::OnQuitting(); }
};

}  // namespace analytics
