/*
 * Runs the popup in which the player's name is typed. ShowPopUp fills the field with the saved
 * name, and both buttons pass through BeginToClose, so only the first press counts. Confirming
 * saves the cleaned name and updates the rankings; closing leaves the saved name alone. Leaving
 * the overworld returns the popup to its pool without either.
 */
#include "game/hud/ChangeNamePopup.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/rankings/LeaderboardManager.h"
#include "game/rankings/RankingProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/ForbiddenWordsManager.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/terms/PopUpType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<ChangeNamePopup> registeredChangeNamePopup;

// Goes into both the field's limit and the hint, so that the two agree.
constexpr int kLongestName = 15;

// What nobody should have to read is left out.
std::string Clean(const std::string& name) {
  std::string clean = ForbiddenWordsManager::Instance().FilterWord(name);
  // Takes out asterisks that the player typed himself, too.
  std::erase(clean, '*');
  // May stay empty, and is then saved so. ICU reads U+FFFF where there is no character, and
  // CheckFirstCharacter would put that into an empty name.
  return clean.empty() ? clean : ChangeNamePopup::CheckFirstCharacter(clean);
}

}  // namespace

void ChangeNamePopup::SetPopupType() {
  popUpType = PopUpType::ChangePlayerName;
}

std::string ChangeNamePopup::CheckFirstCharacter(const std::string& word) {
  auto letters = icu::UnicodeString::fromUTF8(word);
  const UChar32 first = letters.char32At(0);
  // A character takes one or two UTF-16 units, and the whole of it has to be replaced. "anna"
  // becomes "Anna", while "7up" stays as it is.
  letters.replace(0, U16_LENGTH(first), u_toupper(first));
  std::string result;
  return letters.toUTF8String(result);
}

void ChangeNamePopup::OnEnabled() {
  BasePopup::OnEnabled();
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &ChangeNamePopup::ReturnPopupToPool>(this);
}

void ChangeNamePopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  BasePopup::ShowPopUp(std::move(onShow), std::move(onClose));
  inputField->CharacterLimit = kLongestName;
  inputField->Set(Saved::PlayerName());
  Wording::Put(*hintText, [] {
    return "<font-weight=\"300\">" + LocalizationHelperBase::FormatText("TownNameHint", kLongestName) +
           "</font-weight>";
  });
  Saved::IsFirstTimeChangeName.Set(false);
  Localytics::Log_InteractWithPopUp("show", "player_name", "show", "mainmenu", SecondsSinceClick(), 0,
                                    "none");
  StampStartTime();
  EventCenter::PostEvent(OnShowPopupEventWithData{.popUpType = popUpType, .thisPopup = this});
}

bool ChangeNamePopup::BeginToClose(const std::string& choice) {
  // The first call finds false and leaves true behind, so a second press is neither logged nor
  // acted on.
  if (std::exchange(isClosing, true)) return false;
  Localytics::Log_InteractWithPopUp("close", "player_name", choice, "mainmenu", 0, SecondsShown(), "none");
  CheckIfCloseLastPopup();
  return true;
}

void ChangeNamePopup::OnCLickConfirmButton() {
  if (!BeginToClose("confirm")) return;
  EventCenter::PostEvent<OnUIInteractEvent>();
  // Saved first, so that the new name is in place when the rankings are updated.
  Saved::PlayerName.Set(Clean(inputField->Text));
  if (auto* rankings = LeaderboardManager::Instance()) rankings->UpdateLeaderboard();
  ReturnPopupToPool();
}

void ChangeNamePopup::OnClickCloseButton() {
  if (!BeginToClose("close")) return;
  EventCenter::PostEvent<OnClosePopupEvent>();
  HideAndReturn();
}

}  // namespace game
