#include "game/popups/LateTaps.h"

#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"

namespace game {
namespace {

const engine::Registered<LateTaps> registeredLateTaps;

}  // namespace

void LateTaps::OnStart() {
  framework::EventCenter::RegisterEvent<OnFrontPopupChangedEvent, &LateTaps::Look>(this);
  engine::Facts::Add("taps", *this, [this] { return catcher->Owner().IsActive() ? "caught" : "free"; });
}

void LateTaps::Look() {
  const size_t num = BasePopup::InFront().size();
  const size_t before = std::exchange(popupNum_, num);
  if (num == before || !IsRunning()) return;
  StopTask(catching_);
  catcher->Owner().SetActive(false);  // whoever presses in a new one means that
  if (num < before) StartTask(catching_, Catch());
}

engine::FrameTask LateTaps::Catch() {
  constexpr double kSeconds = 0.8;  // then it has been out of sight for a moment
  catcher->Owner().SetActive(true);
  co_await engine::RealSeconds(kSeconds);
  catcher->Owner().SetActive(false);
}

}  // namespace game
