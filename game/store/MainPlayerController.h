#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Visual;
}

namespace game {

class ResourceProcessor;
class UnlockPlot;

// The character that the player steers.
class MainPlayerController : public engine::Component {
 public:
  // None where there is no such character.
  static MainPlayerController* Instance();
  // Whether it is him who came into an area, or left it.
  static bool IsPlayer(const engine::Body& visitor);

  static engine::FieldList<MainPlayerController> Fields() { return {}; }

  // Since he came to the station where he stands, he has given or taken something.
  bool interactWithObject = false;
  // His hands are being served, and what they get or give isn't on its way yet.
  bool isWorking = false;
  bool IsStandingAtStartMoney = false;
  bool IsStandingAtNextUnlockPlot = false;

  void OnCreated() override;

  // Counts anew how much can be carried.
  void SetPlayerInHandCapacity();
  int GetInHandItemNum() const;

  // The board that a speed boost gives him; `isPose` in the wardrobe.
  void EnableHoverboardAnimation(bool /*isEnable*/, bool /*isPose*/) {}

  // He trades with a station as long as he stands there, in turns when there are several.
  void OnEnterResourceProcessor(ResourceProcessor& processor, int itemId);
  void OnExitResourceProcessor(ResourceProcessor& processor, int itemId);

  engine::Visual* TargetGuideArrowRenderer() const { return nullptr; }
  void SetTargetGuideArrowRenderer(engine::Visual* /*target*/) {}
  void PayMoney(UnlockPlot& /*plot*/, int /*amountStep*/, int /*totalSpentAmount*/) {}
  void ClearMoneyObjects() {}
};

}  // namespace game
