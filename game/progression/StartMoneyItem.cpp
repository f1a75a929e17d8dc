#include "game/progression/StartMoneyItem.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/save/Collections.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/save/StateProperties.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/BillFlight.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/WeakDevice.h"
#include "game/tutorial/TutorialManager.h"
#include "game/wallet/Wallet.h"

namespace game {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

namespace {

const engine::Registered<StartMoneyItem> registeredStartMoneyItem;
engine::PerRun<std::vector<engine::Ref<StartMoneyItem>>> onField;

constexpr float kRise = 5;
constexpr glm::vec3 kTumble{35, 140, 25};

}  // namespace

engine::FieldList<StartMoneyItem> StartMoneyItem::Fields() {
  return engine::Fields<&StartMoneyItem::moneyCollider, &StartMoneyItem::moneyFlyToAirCurve>();
}

const std::vector<engine::Ref<StartMoneyItem>>& StartMoneyItem::StartMoneyOnField() {
  return *onField;
}

bool StartMoneyItem::IsPicked() const {
  return Contains(Saved::StartMoneyPackPickedList(), Owner().Name);
}

void StartMoneyItem::OnCreated() {
  if (IsPicked()) {
    Owner().Destroy();
  } else {
    onField->push_back(this);
  }
}

void StartMoneyItem::OnStart() {
  SetDefaultRadius();
}

void StartMoneyItem::OnDestroyed() {
  std::erase_if(*onField, [this](const auto& item) { return item.GetId() == GetId(); });
}

void StartMoneyItem::SetDefaultRadius() {
  if (moneyCollider) moneyCollider->Radius = GameConfigTable::StartMoneyRadius();
}

void StartMoneyItem::OnAreaEntered(engine::Body& visitor) {
  // One that was picked up in an earlier run lies there until the end of the store's first frame.
  if (!MainPlayerController::IsPlayer(visitor) || IsPicked()) return;
  if (moneyCollider) moneyCollider->SetEnabled(false);
  EventCenter::PostEvent<OnCollectCashEvent>();
  const int moneyBefore = SaveDataManager::Instance().CurrentMoney();
  const int picked = PickUp();
  if (Saved::HasStartMoney() && UnlockManager::Instance()) OnAllPicked();
  const int carried = MainPlayerController::Instance()->GetInHandItemNum();
  Localytics::Log_InteractWithObject("cash", carried, carried, 0, engine::Format("1_StartMoney_{0}", picked),
                                     0, 1, 0);
  StartTask(Fly(moneyBefore));
}

int StartMoneyItem::PickUp() {
  // It is worth nothing without its mark, and gone for ever with nothing but that.
  auto picked = Saved::StartMoneyPackPickedList();
  picked.push_back(Owner().Name);
  SaveDataManager& player = SaveDataManager::Instance();
  player.ChangeMoneyAmount(1);
  SaveTogether([&] { Saved::StartMoneyPackPickedList.Set(picked); });
  return static_cast<int>(picked.size());
}

void StartMoneyItem::OnAllPicked() {
  EventCenter::PostEvent(LockMainMenuEvent{.IsLock = true});
  if (auto* tutorial = TutorialManager::Instance()) {
    if (EnableFeatureTable::EnableNewOnboardingToggle()) {
      EventCenter::PostEvent<OnTutorialStepComplete>();
    } else {
      tutorial->VisiblePanel(TutorialGuideStep::PickUpMoney, false);
      tutorial->VisiblePanel(TutorialGuideStep::UnlockNode, true);
    }
  }
  UnlockManager::Instance()->InitRoot();
}

engine::FrameTask StartMoneyItem::Fly(int moneyBefore) {
  const engine::Ref<engine::SceneObject> bill(&Owner());
  if (!WeakDevice::Is()) {
    engine::Pose air = bill->GetPose();
    air.position.y += kRise;
    air.rotation = air.rotation * engine::RotationFromAngles(kTumble);
    co_await BillFlight::ToAir(bill, air, moneyFlyToAirCurve);
    co_await BillFlight::ToPlayer(bill);
  }
  Wallet::OfStore().ShowFrom(moneyBefore);
  Owner().Destroy();
}

}  // namespace game
