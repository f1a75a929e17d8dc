// What is on the screen, and what the device is.

#include "core/GitStamp.h"
#include "engine/picture/Display.h"
#include "framework/AlertViewHelper.h"
#include "framework/DeviceInfoUtility.h"
#include "game/ads/AdsManager.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/DebugGachaTracker.h"
#include "game/debug/DebugGridView.h"
#include "game/debug/Debugger.h"
#include "game/debug/TestPush.h"
#include "game/hud/RewardAnim.h"
#include "game/popups/PopupPool.h"
#include "game/popups/UIManager.h"
#include "game/progression/upgrades/UpgradePanel.h"
#include "game/stage/CanvasFader.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

// Only types that PopupPool has are listed, so the menu offers nothing that OpenPopup would
// refuse.
std::vector<std::string> PopupNames() {
  std::vector<std::string> names;
  for (const auto& type : engine::EnumerationOf<PopUpType>().Members()) {
    if (PopupPool::Has(static_cast<PopUpType>(type.value))) names.push_back(type.name);
  }
  return names;
}
void OpenPopup(PopUpType type) {
  // PopupNames only fills the menu, while the argument can be any PopUpType, so it is tested here
  // too.
  if (!PopupPool::Has(type)) throw std::runtime_error("the game has no such popup");
  Needed(UIManager::Instance()).OpenPopUp(type);
}
void ShowAppUpdate() {
  Needed(UIManager::Instance()).ShowAppUpdatePopUp(/*isForceUpdate=*/false);
}
void ShowOfflineReward() {
  Needed(UIManager::Instance()).OpenOfflineRewardPopup(/*isLogin=*/false);
}

// Fixed amounts of four kinds, to see how they look together. This function only plays the
// animation and adds nothing to what the player has.
void ShowRewards() {
  Needed(RewardAnim::Instance())
      .Play({{AnimRewardType::Money, 500},
             {AnimRewardType::Gem, 3},
             {AnimRewardType::RvTicket, 1},
             {AnimRewardType::Hat, 5}},
            {});
}

void HideInterface(bool isHidden) {
  // The switch tells what is hidden and the fader wants to know what is visible, hence the
  // negation.
  Needed(CanvasFader::Instance()).SetAllUIVisible(!isHidden);
}

// These two words are the ones DebugRow compares with when it sets a switch. Any other text that
// isn't empty would show as off.
std::string AreUpgradesCalm() {
  return UpgradePanel::DebugDisableUpgradeAnimation() ? "on" : "off";
}

// The grid is made when it is first shown and used again later. Hiding one that was never made
// creates nothing.
void ShowGrid(bool isShown) {
  if (isShown && !DebugGridView::Instance()) {
    engine::SceneObject::Create("DebugGridView").Add<DebugGridView>();
  }
  // The instance is asked for again, because it may have come into being just above.
  if (DebugGridView* grid = DebugGridView::Instance()) grid->ShowGridView(isShown);
}
std::string IsGridShown() {
  // Also off when the component is still there but has no lines any more.
  return DebugGridView::Instance() && DebugGridView::Instance()->IsShowing() ? "on" : "off";
}

void ShowDeviceInfo() {
  const engine::Display& display = engine::Display::Current();
  framework::AlertViewHelper::Instance().ShowAlertView(
      "Build " + core::GitStamp::ProjectState().Hash.substr(0, 8),
      engine::Format("IsLed:{0}\n\nGraphics Name:\n{1}\n\nGraphics Version:\n{2}\n\nMemory Size:{3}",
                     AdsManager::Instance().IsLED(), display.processor, display.version,
                     framework::DeviceInfoUtility::Instance().GetTotalMemory()),
      "OK");
}

// Static functions that already take what the menu gives, such as those of Debugger and
// DebugGachaTracker, are entered directly. The wrappers above are for calls that need an instance
// or a fixed argument.
const DebugSection screens{
    80,
    "Screen and device",
    {{"popup", "Open a popup", &OpenPopup, {.choices = &PopupNames}},
     {"app-update", "Offer a newer version", &ShowAppUpdate},
     {"offline-reward", "What stores earned meanwhile", &ShowOfflineReward},
     {"rewards", "Several rewards at once", &ShowRewards},
     {"no-interface", "Without the interface", &HideInterface},
     {"calm-upgrades",
      "Upgrades without motions",
      &UpgradePanel::SetDebugDisableUpgradeAnimation,
      {.now = &AreUpgradesCalm}},
     {"fps",
      "Frames a second, and what the next break waits for",
      &Debugger::ShowFps,
      {.now = &Debugger::IsFpsShown}},
     {"grid", "Lines on the ground", &ShowGrid, {.now = &IsGridShown}},
     {"gacha", "Count what boxes give", &DebugGachaTracker::Show, {.now = &DebugGachaTracker::IsShown}},
     {"device", "What this device is", &ShowDeviceInfo},
     {"push", "Push a message to this device", &TestPush::Arm}}};

}  // namespace
}  // namespace game
