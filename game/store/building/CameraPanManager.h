#pragma once

#include <deque>
#include <limits>

#include "engine/picture/Particles.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Touch.h"
#include "game/stage/MonoInstance.h"

namespace game {

class TrashBin;

// Takes the player's eyes to something that he can't see for a moment, and back: one thing after another,
// while he stands still and the interface is out of the way. He walks on, or presses a button, when he has
// seen enough.
class CameraPanManager : public MonoSingleton<CameraPanManager> {
 public:
  engine::Ref<engine::VirtualCamera> panCamera;
  engine::Ref<engine::Particles> upgradeParticle;
  engine::Ref<engine::Button> speedUpButton;

  static auto Fields() {
    return engine::Fields<&CameraPanManager::panCamera, &CameraPanManager::upgradeParticle,
                          &CameraPanManager::speedUpButton>();
  }

  // Whether the player has it before his eyes already, and nothing of the interface lies over it.
  static bool IsInView(const engine::SceneObject& object) { return IsInView(object.Position()); }
  static bool IsInView(const glm::vec3& place);

  // What is in view already is shown without a ride, and he may walk on.
  bool HoldsPlayer() const { return speedUpButton && speedUpButton->Owner().IsActive(); }
  bool IsShowing() const { return static_cast<bool>(cameraPanFrameTask); }
  // Whoever is led away again and again doesn't play: what he finds by himself needn't be shown then.
  bool HasJustRidden() const { return SecondsOfRest() > 0; }
  // Until something else may be shown.
  float SecondsOfRest() const;

  // Every callback comes once: when the view has come back, or at once when the player doesn't want to be
  // shown anything.
  void SetUpCameraEvent(engine::SceneObject* target, float cameraStayTime, engine::Callback<> callback,
                        bool ignoreCameraPanToggle = false);
  // What the player has just brought about, which he sees at once, or not at all when he has walked on.
  void ShowNews(engine::SceneObject* target, float cameraStayTime, engine::Callback<> callback);
  void SetUpUpgradeCameraEnvet(engine::SceneObject* target, engine::Callback<> callback);
  void SetUpTrashBinTutorialCameraEvent(TrashBin* trashBin, engine::Callback<> callback);
  // Whether the view is on its way there, or will be.
  bool IsAbout(const engine::SceneObject& target) const;
  // Ends what is shown now.
  void SpeedUp();

  void OnStart() override;
  void OnDestroyed() override;

 private:
  enum class CameraEventType { Default = 0, Upgrade = 1, TrashBinTutorial = 2 };

  struct Pan {
    CameraEventType type;
    engine::Ref<engine::SceneObject> target;
    float stayTime;
    engine::Callback<> callback;
    double patience = std::numeric_limits<double>::infinity();  // for how long it waits for him to stand
  };

  static constexpr double kSecondsBetweenRides = 60;

  void Request(Pan pan, bool isWanted);
  void StartNext();
  engine::FrameTask Run();
  engine::FrameTask UntilPlayerStands(double longest);
  bool IsPlayerOnHisWay() const;
  bool IsSteering() const;
  void OnTouch(const engine::Touch& touch);
  void OnStickWanted();
  engine::FrameTask UntilSeen(float seconds);
  void RideThere();
  engine::FrameTask RideBack();
  engine::FrameTask Fade(bool isIn);
  engine::FrameTask PlayUpgradeParticle();
  void ShowTrashBinPointer(bool isShown);
  void Finish();
  // Leaves everything as it was before the pan, wherever that stands.
  void CleanUp();
  void OnEnterOverWorld();

  engine::TaskHandle cameraPanFrameTask;
  engine::TaskHandle fadeFrameTask;
  std::deque<Pan> undoneCameraPan;
  Pan current{};
  bool hasSeenEnough_ = false;  // he has reached for the stick during the ride
  bool isThumbDown_ = false;
  double lastRide_ = -kSecondsBetweenRides;
};

}  // namespace game
