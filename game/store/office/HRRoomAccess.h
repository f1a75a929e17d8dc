#pragma once

#include "engine/scene/Component.h"

namespace game {

class AccessPanel;

// The pad in the office where the player hires workers and makes them better.
class HRRoomAccess : public engine::Component {
 public:
  engine::Ref<AccessPanel> accessPanel;

  static engine::FieldList<HRRoomAccess> Fields();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void OpenUpgradePopup();
};

}  // namespace game
