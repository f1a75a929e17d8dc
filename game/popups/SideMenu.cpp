/*
 * Builds the side menu from the described buttons and keeps it up to date. RefreshAll decides
 * which buttons are seen, can be pressed and carry a mark; it runs once a second and whenever
 * something is known to have changed. Pressing one locks the whole menu until its popup answers or
 * is refused. All locks meet in one count, which UpdateLock turns into whether the group takes
 * touches, with an exception for a button that is pointed at.
 */
#include "game/popups/SideMenu.h"

#include <algorithm>

#include "engine/scene/Blueprint.h"
#include "engine/scene/Facts.h"
#include "engine/ui/Label.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/MainMenuBackButton.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/services/AndroidBackButton.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/stage/AssetKey.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<SideMenu> registeredSideMenu;

// Further buttons with gifts get the dot instead: of three with gifts, the first two in order are
// red.
constexpr int kMostRedMarks = 2;

// "open_daily_spin"
std::string LogName(const MenuButton& button) {
  if (!button.logName.empty()) return std::string(button.logName);
  std::string name = "open";
  // Each capital starts a new word: DailySpin gives "open", then "_daily", then "_spin".
  for (const char letter : engine::EnumText(button.opens)) {
    if (std::isupper(letter)) name += '_';
    name += static_cast<char>(std::tolower(letter));
  }
  return name;
}

void Log(const MenuButton& button) {
  const std::string choice = LogName(button);
  Localytics::Log_InteractWithMenu("other", "mainmenu", choice);
  if (button.isMilestone) FirebaseHelper::Instance().LogEvent(choice);
}

}  // namespace

void SideMenu::OnCreated() {
  MonoInstance::OnCreated();
  std::vector<MenuButton> buttons = MenuEntry::All();
  // The order settles both the place in a column and who gets the red marks first. Buttons of
  // equal order come in no fixed sequence, as this sort isn't stable.
  std::ranges::sort(buttons, {}, &MenuButton::order);
  for (const MenuButton& button : buttons) Place(button);
}

void SideMenu::Place(const MenuButton& button) {
  const std::string key = AssetKey("menu/", button.name);
  // A button without a template is left out, so Find gives null for it and the others still
  // appear.
  if (!engine::AssetForm<engine::Blueprint>::Exists(key)) {
    return framework::BvDebug::LogErrorFormat("SideMenu", "{0} has no button: there is no template \"{1}\"",
                                              button.name, key);
  }
  // Indexed by `side`, so its values must follow this order: 0 is left, 1 is right, 2 is the menu
  // itself.
  engine::SceneObject* const columns[] = {left.Get(), right.Get(), &Owner()};
  engine::SceneObject& made =
      engine::Blueprint::GetTemplate(key)->Copy(columns[static_cast<size_t>(button.side)]);
  made.Name = button.name;
  // A button with `giftNum` or `hasGift` needs a "Count" child, as ShowMark uses it unasked.
  // "News" may be missing.
  Placed placed{button, made.Find<engine::Button>(), made.FindChild("Count"), made.FindChild("News")};
  // The callback holds its own copy of the button, because `buttons_` moves its elements as it
  // grows.
  placed.widget->OnClick() += engine::Callback<>(this, [this, button] { Press(button); });
  buttons_.push_back(std::move(placed));
}

void SideMenu::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &SideMenu::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &SideMenu::OnLeaveOverworld>(this);
  EventCenter::RegisterEvent<LockMainMenuEvent, &SideMenu::OnLockMainMenu>(this);
  // A refused request calls neither callback of the press, so without this the menu would stay
  // locked.
  EventCenter::RegisterEvent<OnPopupRequestedTwiceEvent, &SideMenu::CheckIfUnlockMenu>(this);
  EventCenter::RegisterEvent<OnOverworldLoadedEvent, &SideMenu::OnOverworldLoaded>(this);
  EventCenter::RegisterEvent<OnCommercialBreakShowEvent, &SideMenu::OnCommercialBreakShow>(this);
  EventCenter::RegisterEvent<OnCommercialBreakHideEvent, &SideMenu::OnCommercialBreakHide>(this);
  EventCenter::RegisterEvent<OnMapInitializedEvent, &SideMenu::RefreshAll>(this);
  if (auto* back = Component::Find<AndroidBackButton>()) {
    back->SetBackCallback(engine::Callback<>::To<&SideMenu::OnBack>(this));
  }
  engine::Facts::Add("menu", *this, [this] { return canvasGroup->Interactable ? "free" : "locked"; });
  engine::Facts::Add("red_marks", *this, [this] { return TellRedMarks(); });
  StartTask(Watch());
}

// ---- which buttons there are

engine::FrameTask SideMenu::Watch() {
  // What a button shows comes from functions that announce no change, so they are asked again and
  // again.
  while (true) {
    RefreshAll();
    co_await engine::Seconds(1);
  }
}

void SideMenu::Refresh() {
  if (SideMenu* menu = Instance()) menu->RefreshAll();
}

void SideMenu::RefreshAll() {
  int redMarks = 0;
  for (Placed& placed : buttons_) {
    const MenuButton& button = placed.button;
    // The button pointed at is shown even if its own condition says no. One without a condition is
    // shown everywhere but in the overworld.
    const bool isShown = !isOverworld && (onlyOne_ == button.opens || !button.isShown || button.isShown());
    placed.widget->Owner().SetActive(isShown);
    placed.widget->Interactable = !onlyOne_ || onlyOne_ == button.opens;
    // Hidden buttons aren't asked, so they use up none of the red marks.
    if (isShown && placed.ShowMark(redMarks < kMostRedMarks)) ++redMarks;
  }
  // After the loop, since the gem icon depends on whether the Upgrade button is shown.
  if (auto* interface = UIManager::Instance()) interface->SetupSoftCurrencyIcon();
}

bool SideMenu::Placed::ShowMark(bool mayBeRed) const {
  // `giftNum` wins over `hasGift`, which counts as 0 or 1. With 3 gifts but no red mark left to
  // give, `isRed` is false and the dot shows instead.
  const int gifts = button.giftNum ? button.giftNum() : button.hasGift && button.hasGift();
  const bool isRed = mayBeRed && gifts > 0;
  if (button.giftNum || button.hasGift) redMark->SetActive(isRed);
  if (button.giftNum) redMark->FindBelow<engine::Label>(true)->Text = std::to_string(gifts);
  if (dot) dot->SetActive(!isRed && (gifts > 0 || (button.hasNews && button.hasNews())));
  return isRed;
}

// The buttons with a red mark, such as "DailySpin IdleIncome".
std::string SideMenu::TellRedMarks() const {
  std::string names;
  for (const Placed& placed : buttons_) {
    const bool isGift = placed.button.giftNum || placed.button.hasGift;
    if (!isGift || !placed.redMark->IsActive()) continue;
    names += (names.empty() ? "" : " ") + std::string(placed.button.name);
  }
  return names.empty() ? "none" : names;
}

engine::Button* SideMenu::Find(PopUpType opens) const {
  const auto found =
      std::ranges::find(buttons_, opens, [](const Placed& placed) { return placed.button.opens; });
  return found == buttons_.end() ? nullptr : found->widget.Get();
}

bool SideMenu::IsShown(PopUpType opens) const {
  const engine::Button* button = Find(opens);
  return button && button->Owner().IsActiveSelf();
}

void SideMenu::LockAllButton(bool isLocked, PopUpType except) {
  // `except` counts only while locking. The lock is worked out anew below because pointing at a
  // button overrides it.
  onlyOne_ = isLocked ? std::optional(except) : std::nullopt;
  RefreshAll();
  UpdateLock();
}

// ---- what is pressed

void SideMenu::Press(const MenuButton& button) {
  if (!button.open && button.opens == PopUpType::Invalid) return;  // it only tells something
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Locked before opening, since the answer or the refusal may come within the call; locking
  // afterwards would then never be undone. Both callbacks unlock, and the one that comes second
  // changes nothing.
  LockMenuByPressButton(true);
  BasePopup::StampClickOpenTime();
  if (button.open) {
    button.open(CheckIfUnlockMenuLater(), CheckIfUnlockMenuLater());
  } else {
    UIManager::Instance()->OpenPopUp(button.opens, CheckIfUnlockMenuLater(), CheckIfUnlockMenuLater());
  }
  Log(button);
}

// The back key is the menu's where nobody else has taken it. Then a popup without a button to close it goes
// if it may, and the way back from the town is the same as by its button.
void SideMenu::OnBack() {
  if (BasePopup* popup = BasePopup::LastThatHoldsPlayer()) return popup->OnClickCloseButton();
  if (isOverworld) return UIManager::Instance()->mainMenuBackButton->OnClickButton();
  if (onlyOne_) return;  // what would open can't be pressed, or leads away from what is pointed at
  if (breakLock_.IsSet()) return;  // the film would begin on top of the question
  FirebaseHelper::Instance().LogEvent("open_quitgame");
  UIManager::Instance()->OpenPopUp(PopUpType::Quit);
}

// ---- locks

void SideMenu::LockMainMenu(bool isLock) {
  // Kept from going below 0: after OnOverworldLoaded has cleared the count, a late unlock would
  // otherwise make it -1 and swallow the next lock.
  lockMainMenuEventNum = std::max(0, lockMainMenuEventNum + (isLock ? 1 : -1));
  UpdateLock();
}

// Who stands where the menu is shut can't walk away while the game points at a button, so he may press that.
void SideMenu::UpdateLock() {
  const bool isPointing = onlyOne_ && canvasGroup->Alpha > 0;
  // Pointing opens the group despite the locks, and RefreshAll keeps the other buttons from being
  // pressed. It doesn't count while the menu is out of sight.
  canvasGroup->Interactable = lockMainMenuEventNum == 0 || isPointing;
}

void SideMenu::OnLockMainMenu(LockMainMenuEvent& event) {
  LockMainMenu(event.IsLock);
}

void SideMenu::LockMenuByPressButton(bool isLock) {
  // Only a change is counted, so one press takes one lock and gives back one, however many
  // callbacks arrive, and never somebody else's.
  if (std::exchange(isPressed, isLock) != isLock) LockMainMenu(isLock);
}

engine::Callback<> SideMenu::CheckIfUnlockMenuLater() {
  return engine::Callback<>::To<&SideMenu::CheckIfUnlockMenu>(this);
}

void SideMenu::HideForBreak(bool isHidden) {
  // UpdateLock looks at Alpha, so it is set before the lock changes.
  canvasGroup->Alpha = isHidden ? 0 : 1;
  breakLock_.Set(isHidden);
}

// ---- the town has none of them

void SideMenu::SetOverworld(bool isThere) {
  isOverworld = isThere;
  RefreshAll();
}

void SideMenu::OnOverworldLoaded() {
  // Cleared together with `isPressed`: were that left true, the next press would take no lock.
  lockMainMenuEventNum = 0;
  isPressed = false;
}

}  // namespace game
