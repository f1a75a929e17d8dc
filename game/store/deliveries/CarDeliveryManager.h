#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"
#include "game/store/deliveries/CarDelivery.h"
#include "game/store/deliveries/CarDeliveryClaims.h"
#include "game/store/deliveries/CarDeliveryGround.h"
#include "game/store/deliveries/OrderGuide.h"

namespace game {

struct OnGoodsOfferedEvent;
struct UpdateFullScreenVisibleEvent;

// Cars that come to the store with an order, one after another, and wait for a while. The player brings the
// goods, and what he is paid lies on a table beside them. As trucks, several wait in a row, the first at
// place 0; whenever one leaves, those behind it move up. Where a place is asked for, -1 is the first car.
class CarDeliveryManager : public MonoInstance<CarDeliveryManager> {
 public:
  using Car = std::shared_ptr<CarDelivery>;

  // ---- set in the content
  engine::TemplateRef carRef;
  engine::TemplateRef moneyTableRef;
  engine::TemplateRef parkingAreaRef;  // one for each place
  engine::Ref<engine::SceneObject> tableTransform;
  engine::Ref<engine::SceneObject> carEnterPoint;
  engine::Ref<engine::SceneObject> carWaitPoint;  // the first place; the others lie behind it
  engine::Ref<engine::SceneObject> carExitPoint;
  float carOffset = -10;  // along the world's z axis, from one place to the next
  bool enableCheckPlayerInsideParkingArea = true;

  static engine::FieldList<CarDeliveryManager> Fields();

  // ---- what is there
  bool IsCarDeliveryActive() const { return !carDeliveryArr.empty(); }
  Car GetCarDelivery(int position) const;  // none where no car has its place
  Car currentCarDelivery() const { return GetCarDelivery(-1); }
  const CarDeliveryNeeds* CurrentCarDeliveryNeeds() const;
  bool IsCurrentCarDeliveryVisible() const;
  bool IsCompleted(int position) const;
  int GetDeliveryValue(int position) const;
  std::string GetCarExitTimerText(int slot) const;
  bool IsCurrentCarInHurry() const;
  engine::SceneObject* CarWaitPoint() const { return carWaitPoint.Get(); }
  // A truck has come into the player's sight, or is out of it.
  void SetIsVisible(int carPosition, bool isCarVisible);

  // Since the last car was sent, its popup has been made ready.
  static bool popupHasBeenOpened();
  static void SetPopupHasBeenOpened(bool hasBeenOpened);

  // ---- cars begin to come with a certain node
  void CheckIfUnlockCarDelivery(const std::string& nodeKey);
  bool CheckSendCarDeliveryRequirements() const;
  void Open();
  void StartCarEnterTimer();
  void SendCarDelivery();  // nothing while all places are taken or promised
  void SendCarDeliveryImmediate();

  // ---- orders
  // What he and his pet carry of what the car wants. True when that was all.
  bool GetItemsFromPlayer(int position);
  // Pays, and lets the car go.
  void DoDeliveryOrderComplete(int deliveryPayment, const Car& carDelivery);
  bool CheckDeliveryOrder(int deliveryPayment, int /*slot*/) { return claims_.Collect(deliveryPayment); }
  void CheckDeliveryWithSkipitBonus(int deliveryPayment, int slot) {
    claims_.CollectForTicket(deliveryPayment, slot);
  }
  void CheckDeliveryOrderWithGemBonus(int deliveryPayment, int slot, int gems) {
    claims_.CollectForGems(deliveryPayment, slot, gems);
  }
  void CheckDeliveryOrderWithRVBonus(int deliveryPayment, int slot) {
    claims_.CollectForVideo(deliveryPayment, slot);
  }
  void FillDeliveryNeeds();
  void DebugFillDeliveryNeeds();

  // He has asked for the order: an arrow leads him to what it wants, and back.
  void LeadThroughOrder() { guide_.Lead(currentCarDelivery()); }

  // ---- what the interface shows of them, where there is one
  static void ShowCarDeliveryUI(bool isShown);
  static void ShowCarDeliveryButton(bool isShown, bool onlyTimer = false);

  void OnStart() override;

 private:
  void OnStoreReady();
  void OnFullScreenVisible(UpdateFullScreenVisibleEvent& event);

  engine::FrameTask CarEnterLater();
  void PlaceCar(const engine::Template& car);

  void DriveToPlace(const Car& car, int place);
  void OnCarEnter(const Car& car);
  void StartCarExitTimer(CarDelivery& car);
  engine::FrameTask CarExitTimer();
  void UpdateCarExitTimer(const Car& car);
  void OnCarExitTimerComplete(const Car& car);
  void CarExit(bool isCompleted, const Car& car);
  engine::FrameTask Leave(engine::Ref<CarDeliveryModelController> car);
  void OnCarLeft(const engine::Ref<CarDeliveryModelController>& car);
  void MoveCarsForward(std::ptrdiff_t from);

  void OnGoodsOffered(OnGoodsOfferedEvent& event) const;
  int TakeFromPlayer(CustomerNeed& need);
  void OnOrderFilled(const Car& car);

  void OnEnterOverWorld();
  void ReleaseCar();

  CarDeliveryClaims claims_{*this};
  CarDeliveryGround ground_{*this};
  OrderGuide guide_{*this};
  size_t slotNum_ = 1;
  std::vector<Car> carDeliveryArr;  // by their places
  size_t promisedNum_ = 0;          // places of cars that are being loaded
  std::vector<engine::Ref<CarDeliveryModelController>> removingCarDeliveryModels;
  bool isFullScreen = false;
  engine::TaskHandle carEnterFrameTask;
  engine::TaskHandle carExitTimerFrameTask;
};

}  // namespace game
