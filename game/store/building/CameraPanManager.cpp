#include "game/store/building/CameraPanManager.h"

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CameraManager.h"
#include "game/stage/CanvasFader.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/stations/TrashBin.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CameraPanManager> registeredCameraPanManager;

constexpr float upgradeWaitingTime = 0.9f;
constexpr float trashBinTutorialWaitingTime = 4;
constexpr float kParticleHeight = 6;

}  // namespace

void CameraPanManager::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CameraPanManager::OnEnterOverWorld>(this);
}

void CameraPanManager::SetUpCameraEvent(engine::SceneObject* target, float cameraStayTime,
                                        engine::Callback<> callback, bool ignoreCameraPanToggle) {
  Request({CameraEventType::Default, target, cameraStayTime, std::move(callback)},
          ignoreCameraPanToggle || EnableFeatureTable::EnableCameraPan());
}

void CameraPanManager::SetUpUpgradeCameraEnvet(engine::SceneObject* target, engine::Callback<> callback) {
  Request({CameraEventType::Upgrade, target, upgradeWaitingTime, std::move(callback)},
          EnableFeatureTable::EnableCameraPan());
}

void CameraPanManager::SetUpTrashBinTutorialCameraEvent(TrashBin* trashBin, engine::Callback<> callback) {
  Request({CameraEventType::TrashBinTutorial, trashBin ? &trashBin->Owner() : nullptr,
           trashBinTutorialWaitingTime, std::move(callback)},
          true);
}

void CameraPanManager::Request(Pan pan, bool isWanted) {
  if (!isWanted || !pan.target || !PlayerPrefsProperties::EnableTutorialArrow()) return pan.callback();
  undoneCameraPan.push_back(std::move(pan));
  if (!cameraPanFrameTask) StartNext();
}

void CameraPanManager::StartNext() {
  if (cameraPanFrameTask || undoneCameraPan.empty()) return;
  current = std::move(undoneCameraPan.front());
  undoneCameraPan.pop_front();
  StartTask(cameraPanFrameTask, Run());
}

engine::FrameTask CameraPanManager::Run() {
  const bool isTrashBin = current.type == CameraEventType::TrashBinTutorial;
  speedUpButton->Owner().SetActive(true);
  if (!isTrashBin) speedUpButton->Interactable = false;
  CameraManager::InitEventCamera(*panCamera);
  panCamera->Follow = current.target;
  GameJoystick::OnStartCameraLockMovement(true);
  co_await Fade(false);

  if (!isTrashBin) speedUpButton->Interactable = true;
  CameraManager::SetCameraDistance(*panCamera);
  panCamera->Owner().SetActive(true);
  if (current.type == CameraEventType::Upgrade) CameraManager::SetUpgradeDistance(*panCamera);
  ShowTrashBinPointer(true);
  co_await engine::Seconds(current.stayTime);
  if (current.type == CameraEventType::Upgrade) co_await PlayUpgradeParticle();
  CameraManager::SetCameraDistance(*panCamera);
  ShowTrashBinPointer(false);

  panCamera->Owner().SetActive(false);
  co_await Fade(true);
  Finish();
}

engine::FrameTask CameraPanManager::Fade(bool isIn) {
  if (auto* interface = CanvasFader::Instance()) co_await interface->C_FadeCanvas(isIn, true);
}

engine::FrameTask CameraPanManager::PlayUpgradeParticle() {
  if (!upgradeParticle || !current.target) co_return;
  upgradeParticle->Owner().SetPosition(current.target->Position() + glm::vec3(0, kParticleHeight, 0));
  upgradeParticle->Play();
  EventCenter::PostEvent<OnUpgradeParticleShowEvent>();
  co_await engine::Until([this] { return !upgradeParticle || !upgradeParticle->IsPlaying(); });
}

void CameraPanManager::ShowTrashBinPointer(bool isShown) {
  auto* bin = current.target ? current.target->Find<TrashBin>() : nullptr;
  if (bin && current.type == CameraEventType::TrashBinTutorial) bin->ShowSideTutorialUi(isShown);
}

void CameraPanManager::SpeedUp() {
  if (!cameraPanFrameTask) return;
  EventCenter::PostEvent<OnUIInteractEvent>();
  Finish();
}

void CameraPanManager::Finish() {
  CleanUp();
  std::exchange(current, {}).callback();
  StartNext();
}

void CameraPanManager::CleanUp() {
  StopTask(cameraPanFrameTask);
  ShowTrashBinPointer(false);
  if (upgradeParticle) upgradeParticle->Stop();
  if (speedUpButton) speedUpButton->Owner().SetActive(false);
  if (panCamera) panCamera->Owner().SetActive(false);
  if (auto* interface = CanvasFader::Instance()) interface->ResetCanvas();
  GameJoystick::OnStartCameraLockMovement(false);
}

void CameraPanManager::OnEnterOverWorld() {
  undoneCameraPan.clear();
  CleanUp();
}

void CameraPanManager::OnDestroyed() {
  if (Instance() == this) CleanUp();
}

}  // namespace game
