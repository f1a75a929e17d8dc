#include "game/town/StoreFeast.h"

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "game/ads/AdTimer.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/terms/PopUpType.h"
#include "game/town/NewStorePopup.h"
#include "game/town/OverworldEntranceLoader.h"
#include "game/town/TownEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<StoreFeast> registeredStoreFeast;

constexpr float kSecondsToSee = 1.2f;       // what was bought last
constexpr float kSecondsOfRoom = 3.5f;      // until it has unfolded, and who is in it has danced a little
constexpr float kSecondsOfConfetti = 0.7f;  // before the view goes to the car
constexpr float kSecondsOfCar = 1.8f;

engine::PerRun<engine::Ref<StoreFeast>> latest;
bool IsCelebrating() {
  return *latest && (*latest)->IsOn();
}
const Occupation celebrating{&IsCelebrating};

}  // namespace

engine::FieldList<StoreFeast> StoreFeast::Fields() {
  return engine::Fields<&StoreFeast::confetti, &StoreFeast::ownConfetti>();
}

void StoreFeast::OnCreated() {
  *latest = this;
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &StoreFeast::OnEnterOverworld>(this);
}

void StoreFeast::Begin(MapName opened) {
  AdTimer::PutOff();
  StartTask(celebrating_, Celebrate(opened));
}

engine::FrameTask StoreFeast::Celebrate(MapName opened) {
  if (opened == MapName::None) {
    co_await ShowNewRoom();
    co_await Offers::UntilPlayerIsFree(kSecondsToSee);
  }
  isOn_ = true;
  Throw();
  EventCenter::PostEvent<OnFeastEvent>();
  EventCenter::PostEvent<OnStoreGrownEvent>();
  co_await ShowCar(opened);
  co_await engine::Until([] { return !GameJoystick::IsHeld() && !GameJoystick::IsTakenByGame(); });
  SideMenu::Refresh();
  co_await Tell(opened);
  isOn_ = false;
}

void StoreFeast::Throw() const {
  if (const auto* player = MainPlayerController::Instance()) {
    ownConfetti->SetPosition(player->Owner().Position());
  }
  for (const auto& paper : {confetti, ownConfetti}) {
    paper->SetActive(false);
    paper->SetActive(true);
  }
}

// The last and dearest thing of a store may unfold where he can't see it from its pad.
engine::FrameTask StoreFeast::ShowNewRoom() {
  CameraPanManager* camera = CameraPanManager::Instance();
  const MartExpansionManager* growth = MartExpansionManager::Instance();
  if (!camera || !growth || !growth->HasJustGrown()) co_return;
  camera->SetUpCameraEvent(growth->NewestRoom(), kSecondsOfRoom, {}, true);
  co_await engine::Until([view = engine::Ref(camera)] { return !view || !view->IsShowing(); });
}

// It leads to a store that has opened; else it only honks. Whoever walks on has seen enough.
engine::FrameTask StoreFeast::ShowCar(MapName opened) {
  auto* exit = Find<OverworldEntranceLoader>();
  const CameraPanManager* camera = CameraPanManager::Instance();
  if (!exit || !exit->CallCar()) co_return;
  co_await engine::Seconds(kSecondsOfConfetti);
  if (opened == MapName::None) {
    Offers::Begin(OfferMoment::Purchase);
  } else if (!GameJoystick::IsHeld()) {
    exit->PlayCameraEvent();
  }
  const double end = engine::Time::Now() + kSecondsOfCar;
  co_await engine::Until([=, view = engine::Ref(camera)] {
    return (engine::Time::Now() > end || GameJoystick::IsHeld()) && !(view && view->HoldsPlayer());
  });
}

// They answer what the player has just done, so they don't wait until he has had his peace. The next box
// does.
engine::FrameTask StoreFeast::Tell(MapName opened) {
  UIManager* interface = UIManager::Instance();
  if (opened != MapName::None) {
    interface->ShowNewStorePopup(opened);
  } else {
    interface->Fetch<NewStorePopup>(PopUpType::NewStore, {}, [](NewStorePopup& popup) {
      popup.ShowComplete(PlayerPrefsProperties::CurrentMap(), {});
    });
  }
  co_await BasePopup::UntilClosed(PopUpType::NewStore);
  Offers::LeaveInPeace();
}

// Whoever drives off needs no words any more.
void StoreFeast::OnEnterOverworld() {
  StopTask(celebrating_);
  isOn_ = false;
}

}  // namespace game
