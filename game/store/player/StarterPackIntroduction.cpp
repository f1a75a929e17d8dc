#include "game/store/player/StarterPackIntroduction.h"

#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/popups/UIManager.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProducts.h"
#include "game/shop/ShopProperties.h"
#include "game/shop/StarterPackOffer.h"
#include "game/stage/AddressableLoadManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<StarterPackIntroduction> registeredStarterPackIntroduction;
const engine::Registered<StarterPackIntroductionPet> registeredStarterPackIntroductionPet;

bool IsAlone(const engine::Body& visitor) {
  const MainPlayerController* player = MainPlayerController::Instance();
  return MainPlayerController::IsPlayer(visitor) && player && !player->IsAutoPathing();
}

}  // namespace

// ---- the pet

void StarterPackIntroductionPet::ComeIn(const engine::SceneObject& figure, const glm::vec3& place,
                                        const glm::vec3& standEulerAngles, engine::Callback<> whenSeated) {
  petAnimationController = figure.Find<PetAnimationController>();
  MoveCharacter(place, standEulerAngles, std::move(whenSeated));
}

void StarterPackIntroductionPet::EnableMoving(bool isEnable) {
  using State = PetAnimationController::PetMoveState;
  if (!petAnimationController) return;
  petAnimationController->DynamicMoving(isEnable ? State::RUN : State::STOP,
                                        isEnable ? _navMeshAgent->Speed : 0);
}

// ---- where it waits

void StarterPackIntroduction::OnStart() {
  sphereCollider->SetEnabled(false);
  if (!EnableFeatureTable::EnableStarterPackIntro() || PlayerPrefsProperties::StarterPackIsPurchased() ||
      PlayerPrefsProperties::StarterPackHasExpired()) {
    return Leave();
  }
  EventCenter::RegisterEvent<OnBuyStarterPackEvent>({this, [this](auto&) { Leave(); }});
  EventCenter::RegisterEvent<OnGetWelcomePackEvent, &StarterPackIntroduction::Leave>(this);
  EventCenter::RegisterEvent<OnStarterPackExpiredEvent, &StarterPackIntroduction::Leave>(this);
  EventCenter::RegisterEvent<UpdateStarterPackExpireTimeEvent, &StarterPackIntroduction::CheckIfInit>(this);
  CheckIfInit();
}

void StarterPackIntroduction::CheckIfInit() {
  const auto pack = ShopProducts::StarterPack();
  const CustomizeManager* pets = CustomizeManager::Instance();
  if (isInit_ || !pack || !pets || !StarterPackOffer::IsRunning()) return;
  isInit_ = true;
  AddressableLoadManager::Instance().LoadSceneObject(
      pets->GetPetPreviewModelRef(pack->itemId),
      {this, [this](const engine::Template& figure) { Place(figure); }});
}

void StarterPackIntroduction::Place(const engine::Template& figure) {
  engine::SceneObject& pet = engine::Blueprint::GetTemplate(IntroductionPetRef.Key)->Copy(&Owner());
  pet.SetPosition(PetEntryPos->Position());
  pet.Find<StarterPackIntroductionPet>()->ComeIn(
      figure->Copy(&pet), PetSitPos->Position(), PetSitPos->Angles(),
      engine::Callback<>::To<&StarterPackIntroduction::Activate>(this));
}

void StarterPackIntroduction::Activate() {
  particle->SetActive(true);
  sphereCollider->SetEnabled(true);
}

void StarterPackIntroduction::OnAreaEntered(engine::Body& visitor) {
  if (!IsAlone(visitor)) return;
  particle->SetActive(false);
  if (!MainPlayerController::Instance()->isAIEnable) StartTask(showing_, ShowOnceHeStays());
}

// It sits where people walk: whoever only passes has somewhere to go.
engine::FrameTask StarterPackIntroduction::ShowOnceHeStays() {
  constexpr float kSeconds = 0.7f;
  const auto isPassing = [] { return MainPlayerController::Instance()->IsMoving(); };
  do {
    co_await engine::NextFrame();
  } while (isPassing() || PlayerStay::SecondsAt(Owner()) < kSeconds);
  UIManager::Instance()->OpenPopUp(PopUpType::StarterPack);
}

void StarterPackIntroduction::OnAreaLeft(engine::Body& visitor) {
  if (!IsAlone(visitor)) return;
  StopTask(showing_);
  particle->SetActive(true);
}

}  // namespace game
