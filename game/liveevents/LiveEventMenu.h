#pragma once

#include "engine/scene/HeldAsset.h"
#include "engine/ui/Image.h"
#include "game/liveevents/LiveEventManager.h"

namespace game {

// Gives a button of the menu the looks that the event brings along.
class LiveEventMenuLook : public engine::Component {
 public:
  static engine::FieldList<LiveEventMenuLook> Fields() { return {}; }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  std::string eventName_;
  engine::HeldTemplate template_;
  engine::Ref<engine::SceneObject> look_;
};

// Shows one of the event's icons.
class LiveEventIconChanger : public engine::Component {
 public:
  engine::Ref<engine::Image> image;
  LiveEventIconType iconType{};

  static auto Fields() {
    return engine::Fields<&LiveEventIconChanger::image, &LiveEventIconChanger::iconType>();
  }

  void OnCreated() override;
  void OnEnabled() override;
};

}  // namespace game
