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
  framework::EventCenter::RegisterEvent<OnPopupClosedUnaskedEvent, &LateTaps::OnClosedUnasked>(this);
  engine::Facts::Add("taps", *this, [this] { return catcher->Owner().IsActive() ? "caught" : "free"; });
}

void LateTaps::Look() {
  const size_t num = BasePopup::InFront().size();
  const size_t before = std::exchange(popupNum_, num);
  if (num == before || !IsRunning()) return;
  StopTask(catching_);
  catcher->Owner().SetActive(false);  // whoever presses in a new one means that
  constexpr double kSeconds = 0.8;    // then it has been out of sight for a moment
  if (num < before) StartTask(catching_, Catch(kSeconds));
}

void LateTaps::OnClosedUnasked() {
  constexpr double kSeconds = 1.6;  // then he has noticed, and means the button that he sees
  if (!catching_) return;           // it has stayed
  StopTask(catching_);
  StartTask(catching_, Catch(kSeconds));
}

engine::FrameTask LateTaps::Catch(double seconds) {
  catcher->Owner().SetActive(true);
  co_await engine::RealSeconds(seconds);
  catcher->Owner().SetActive(false);
}

}  // namespace game
