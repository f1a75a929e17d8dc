#pragma once

#include "analytics/ZephraCloud.h"
#include "engine/scene/Component.h"
#include "framework/EventCenter.h"

namespace analytics {

// The program ends. What is logged from here on is lost, so whoever tells of the end does it now.
struct OnLastLogsEvent : framework::IEvent {};

// Hears what happens to the program and tells the client.
class ApplicationEvents : public engine::Component {
 public:
  static engine::FieldList<ApplicationEvents> Fields() { return {}; }

  void OnFocus(bool hasFocus) override {
    if (std::exchange(hasFocus_, hasFocus) != hasFocus) ZephraCloud::OnFocusChanged(hasFocus);
  }
  // Whoever comes back gets the focus a little later. What is logged in between belongs to the new session.
  void OnPause(bool isPaused) override {
    if (!isPaused) OnFocus(true);
  }
  void OnQuit() override {
    framework::EventCenter::PostEvent<OnLastLogsEvent>();
    ZephraCloud::OnQuitting();
  }

 private:
  bool hasFocus_ = false;
};

}  // namespace analytics
