#include "game/store/stations/TrashBin.h"

#include <algorithm>
#include <utility>

#include "game/stage/Occupation.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/store/stations/TradingPlace.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<TrashBin> registeredTrashBin;

}  // namespace

void TrashBin::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::TrashBin;
}

void TrashBin::OnStart() {
  InitCollders();  // it may stand there without a node that starts it
  if (auto* manager = ProcessorsManager::Instance()) manager->AddTrashBin(*this);
  constexpr float kAway = 2.6f;
  StartTask(buyersStay_, PlayerStay(Owner().Position(), kAway));
}

void TrashBin::Receive(ResourceProcesserHandler& hands, int /*itemId*/) {
  hands.ThrowAway(*this);
}

void TrashBin::OnPlayerIn() {
  if (buyersStay_) return;
  PlayAnimation(true);
  if (IsMeant()) return ResourceProcessor::OnPlayerIn();
  StopTask(visit_);
  StartTask(visit_, TakeOnceHeStays());
}

// The bot goes where it wants to, and an arrow leads to the bin only whoever has goods that nobody takes.
bool TrashBin::IsMeant() const {
  const MainPlayerController& player = *MainPlayerController::Instance();
  return player.isAIEnable || player.PlaceForGoods() == &Owner();
}

// The till's cash often lies beside it, and so do fields of machines.
bool TrashBin::IsOnlyNear() const {
  constexpr float kRightBefore = 1.5f;
  const MainPlayerController& player = *MainPlayerController::Instance();
  return glm::distance(player.Owner().Position(), Owner().Position()) > kRightBefore &&
         (player.IsStandingAtNextUnlockPlot || IsPlayerTradingBeside(Owner()));
}

// For how long somebody has to stand here before he loses what he carries. Some keep steering towards what
// they stand at, and others are held up by it on their way along a wall. Who has goods that the store needs
// seldom means it, and never where cash lies, which he came for, nor while he is led elsewhere with them.
double TrashBin::Patience() const {
  constexpr double kWithNeeded = 4;
  constexpr double kStanding = 0.4;
  constexpr double kPushing = 1;
  const MainPlayerController& player = *MainPlayerController::Instance();
  if (HasGoodsTaker(player.InHandItems()->GetLastItemType())) {
    const bool isOnHisWay = player.PlaceForGoods();
    return isOnHisWay || IsPlayerAtCash() ? std::numeric_limits<double>::max() : kWithNeeded;
  }
  return player.IsMoving() ? kPushing : kStanding;
}

// Whoever pays for something beside it didn't come to throw anything away, nor does he as long as he stands
// there.
engine::FrameTask TrashBin::TakeOnceHeStays() {
  constexpr float kStep = 0.7f;
  const engine::Ref<MainPlayerController> player = MainPlayerController::Instance();
  glm::vec3 place = player->Owner().Position();
  double since = engine::Time::Now();
  int money = Wallet::OfStore().Amount();
  bool isBusy = Occupation::IsAny();
  while (!IsMeant() && (isBusy || IsOnlyNear() || engine::Time::Now() < since + Patience())) {
    co_await engine::NextFrame();
    if (!player) co_return;
    isBusy |= Occupation::IsAny();
    const int before = std::exchange(money, Wallet::OfStore().Amount());
    if (money > before) since = engine::Time::Now();  // he stands there for his cash
    if (glm::distance(place, player->Owner().Position()) < kStep) continue;
    place = player->Owner().Position();
    since = engine::Time::Now();
    isBusy = false;
  }
  ResourceProcessor::OnPlayerIn();
}

void TrashBin::OnPlayerOut() {
  StopTask(visit_);
  PlayAnimation(false);
  ResourceProcessor::OnPlayerOut();
}

void TrashBin::PlayAnimation(bool isOpen) {
  if (_animator && !WeakDevice::Is()) _animator->SetBool("isOpen", isOpen);
}

void TrashBin::ShowSideTutorialUi(bool on) {
  if (!SideTutorialUi) return;
  SideTutorialUi->SetActive(false);
  PlayAnimation(on);
  StopTask(sideTutorialRoutine);
  if (on) StartTask(sideTutorialRoutine, ShowPointer());
}

engine::FrameTask TrashBin::ShowPointer() {
  constexpr glm::vec3 kFoot{-0.2f, 0.8f, 0.2f};
  constexpr float kRise = 1.2f;
  constexpr float kSeconds = 0.7f;

  co_await engine::Seconds(0.3);
  if (SideTutorialUi) SideTutorialUi->SetActive(true);
  for (float elapsed = 0; elapsed < kSeconds && SideTutorialUi; elapsed += engine::Time::Delta()) {
    const float t = elapsed / kSeconds;
    SideTutorialUi->SetLocalPosition(kFoot + glm::vec3(0, moveCurve.At(t) * kRise, 0));
    SideTutorialUi->SetLocalScale(glm::vec3(0.1f + 0.9f * std::clamp(scaleCurve.At(t), 0.0f, 1.0f)));
    co_await engine::NextFrame();
  }
}

}  // namespace game
