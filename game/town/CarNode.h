#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/popups/MenuLock.h"

namespace game {

class AccessPanel;
class StaticPlayerCar;
struct OnBuyNodeWithData;
enum class MapName : int;

// The pad beside the player's parked car. Whoever stays on it for a moment gets in and drives to the town.
class CarNode : public engine::Component {
 public:
  engine::Ref<AccessPanel> panel;  // fills meanwhile
  engine::Ref<engine::Label> reqText;
  engine::Ref<engine::Label> storeUnlockHeaderText;  // the next store, once it is open
  engine::Ref<engine::Label> toTownMapText;          // as long as none is
  engine::Ref<engine::Image> storeIcon;
  engine::Ref<game::StaticPlayerCar> StaticPlayerCar;  // set by the car

  static engine::FieldList<CarNode> Fields();

  void OnCreated() override;
  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnDisabled() override { menuLock.Set(false); }

 private:
  void OnBuyNode(OnBuyNodeWithData&) { ShowWayOn(); }
  void ShowWayOn();
  void SetUnlockInfo(MapName store);
  void Log() const;
  void SetOff();
  void OnEnterOverworld();

  bool isEnteringOverworld = false;
  MenuLock menuLock;  // while the player stands on it
};

}  // namespace game
