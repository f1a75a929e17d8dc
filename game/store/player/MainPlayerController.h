#pragma once

#include <memory>

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "engine/scene/Steering.h"
#include "game/store/goods/InHandItemList.h"
#include "game/store/player/CustomController.h"
#include "game/terms/HatType.h"

namespace engine {
class Camera;
class Particles;
class Texture;
class VirtualCamera;
class Visual;
}  // namespace engine

namespace game {

class CharacterAnimationController;
class CharacterOutFit;
class HatLoader;
class InHandItemsController;
class ResourceProcesserHandler;
class PlayerStay;
class ResourceProcessor;
class UnlockPlot;
class Waymark;
struct Wish;

enum class AutoPathType { None = 0, Atm = 1, LiveEvent = 2 };

// The character that the player steers.
class MainPlayerController : public engine::Component, public engine::ISteered {
 public:
  MainPlayerController();
  ~MainPlayerController() override;

  // None where there is no such character.
  static MainPlayerController* Instance();
  // Whether it is him who came into an area, or left it.
  static bool IsPlayer(const engine::Body& visitor);

  // ---- set in the content
  CustomController customController;
  engine::Ref<InHandItemsController> _inHandItemsController;
  engine::Ref<ResourceProcesserHandler> resourceProcesserHandler;
  engine::Ref<engine::SceneObject> playerModel;
  engine::Ref<engine::VirtualCamera> followCamera;
  engine::Ref<engine::Particles> smoke;
  engine::Ref<engine::SceneObject> guideArrow;
  engine::Ref<Waymark> waymark;
  engine::Ref<engine::Camera> uiRenderingCamera;  // for his portrait
  engine::TemplateRef hoverboardRef;
  glm::vec3 originalCarryItemPosition{0};  // of what he carries; on the board, the other one
  glm::vec3 hoverboardCarryItemPosition{0};

  static engine::FieldList<MainPlayerController> Fields();

  // ---- set by whoever he deals with
  // Since he came to the station where he stands, he has given or taken something.
  bool interactWithObject = false;
  // His hands are being served, and what they get or give isn't on its way yet.
  bool isWorking = false;
  bool isAIEnable = false;  // the bot drives him
  bool IsShowArrow = true;
  int LackingMoney = 0;  // for the next thing in the store
  bool IsStandingAtNextUnlockPlot = false;
  bool IsStandingAtStartMoney = false;

  // ---- how he is
  bool IsMoving() const;
  bool IsGettingAhead() const;
  bool IsAutoPathing() const { return autoPathType != AutoPathType::None; }
  bool IsVisible() const { return isVisible; }
  bool IsHandlingPopup() const { return isHandlingPopup; }
  const glm::vec3& Movement() const;  // flat, of length 1, or nothing
  float InputStrength() const;        // from 0 to 1
  float Speed() const { return speed; }
  engine::SceneObject* PlayerModel() const { return playerModel.Get(); }
  CharacterAnimationController* AnimationController() const { return animationController.Get(); }
  InHandItemsController* InHandItems() const { return _inHandItemsController.Get(); }

  // ---- upgrades
  void CalculateMoveSpeed();
  float GetMoveSpeed() const;
  void SetMoveSpeed(int newSpeed);
  // Counts anew how much can be carried.
  void SetPlayerInHandCapacity();

  // ---- what he carries
  int GetInHandItemNum() const;
  int GetInHandItemNumByType(int id) const;
  // Takes up to that many out, the topmost first.
  InHandItemList::Objects GetInHandItemsOfType(int id, int requestItemNum);

  // ---- looks
  void SetHat(int id, engine::Callback<> callback = {});
  void PreviewHat(int id, engine::Callback<> callback = {});
  void SetOutfit(int id, engine::Callback<> callback = {});
  // The board that a speed boost gives him; `isPose` in the wardrobe.
  void EnableHoverboardAnimation(bool isEnable, bool isPose);
  void UpdateAnimatorStatus();
  void WearOutfit(CharacterOutFit& outfit, HatLoader& hat);
  void OnHoverboardChanged(bool isPose);
  const glm::vec3& CarryItemPosition() const;
  std::shared_ptr<const engine::Texture> GetUICameraRender();
  void DisableUiCamera();
  void AdjustUiCameraForHats(HatType hatType);
  int ReturnCameraDistance() const;
  void SetCameraDistance(int fieldOfView);

  // ---- the arrow that shows him where to go next
  engine::Visual* TargetGuideArrowRenderer() const;
  void SetTargetGuideArrowRenderer(engine::Visual* target);
  void UpdateArrow();
  // Somebody wants to lead him: see ErrandList.
  void Want(const Wish& wish);
  void Forget(const engine::SceneObject& place);  // no wish leads there any more
  // For some seconds; he has asked for it himself, or may go on with what he is doing.
  void HintAt(engine::SceneObject& place, bool isAsked = true);
  // Where his errand leads him, also with goods only; none while a pad calls him.
  engine::SceneObject* PlaceShownByArrow() const;
  engine::SceneObject* PlaceForGoods() const;
  bool IsFollowingArrow() const;
  // Helpers leave to him what he is about to fetch, or to bring there.
  static bool IsSeeingTo(const ResourceProcessor& taker, int itemId);
  static int CountComingFor(const ResourceProcessor& source);
  const PlayerStay& Stay() const;

  void ShowFace();

  // ---- he walks by himself, until the stick is touched
  void AutoPathToAtm();
  void AutoPathToLiveEvent();
  void StopAutoPath();

  // ---- he trades with a station as long as he stands there, in turns when there are several
  void OnEnterResourceProcessor(ResourceProcessor& processor, int itemId);
  void OnExitResourceProcessor(ResourceProcessor& processor, int itemId);
  // With every one, unless the bot has another in mind.
  bool WantsToTradeWith(const ResourceProcessor& processor) const;

  // ---- he pays for a node (NodePayments): one step of the price each, with a bill that flies there
  void PayMoney(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void PayEnergy(UnlockPlot& plot, int amountStep, int totalSpentAmount);
  void ClearMoneyObjects();  // those that still fly

  glm::vec3 SteeredPosition() const override { return Owner().Position(); }
  glm::vec2 StickTowards(const glm::vec3& place) const override;

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  // ---- his life
  void SetPlayerValues();
  engine::FrameTask BecomeVisible();
  void BeSeen() { StartTask(BecomeVisible()); }
  void OnShowFirstPopup() { isHandlingPopup = true; }
  void OnHidePopup() { isHandlingPopup = false; }
  void Release();

  void OnInputChange(glm::vec2 newInput);
  void StartAutoPath(AutoPathType type, engine::SceneObject* place);
  void OnAutoPathFinish() { autoPathType = AutoPathType::None; }

  engine::Ref<CharacterAnimationController> animationController;  // of what he wears
  float speed = 100;
  bool isVisible = false;
  bool isHandlingPopup = false;
  AutoPathType autoPathType = AutoPathType::None;

  struct Parts;
  std::unique_ptr<Parts> parts_;
};

}  // namespace game
