#pragma once

#include "engine/walk/Area.h"
#include "engine/walk/Terrain.h"
#include "game/store/people/CharacterController.h"

namespace game {

class CarDeliveryModelCanvas;
class CarDeliveryModelCanvasV2;

// A car that fetches an order. While it stands, the player fills it by coming near, and everybody walks
// around it.
class CarDeliveryModelController : public CharacterController {
 public:
  // ---- set in the content
  engine::Ref<engine::Area> deliveryArea;
  engine::Ref<engine::TerrainPart> obstacle;
  engine::Ref<CarDeliveryModelCanvas> canvas;            // of a car that comes alone
  engine::Ref<CarDeliveryModelCanvasV2> canvasV2;        // of one of several trucks
  std::vector<engine::Ref<engine::SceneObject>> crates;  // on its bed, for what it has got

  static engine::FieldList<CarDeliveryModelController> Fields();

  bool IsPlayerThere = false;
  bool IsInteractWithObject = false;  // since the player came he has handed something over

  int Position() const { return position; }  // its place, from 0; -1 when it has none, or none any more
  void SetPosition(int place);

  void Move(const glm::vec3& place, const std::optional<glm::vec3>& angles, engine::Callback<> callback);
  void EnableColliders(bool isEnable);
  void SetUpDeliveryUiDisplay();
  void UpdateDeliveryUiDisplay();
  void ShowCarExitUi(bool isCompleted);
  void BeGlad();
  // Whoever lets it wait shall hurry.
  void Call();

  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void ShowLoad(float part);
  void ShowMood(std::string_view trigger);
  void TakeGoods();
  void UpdateTimerText();

  int position = -1;
  int initNumOnHand = 0;  // what the player carried when he came
};

}  // namespace game
