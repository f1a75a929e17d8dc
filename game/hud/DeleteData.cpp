/*
 * Deletes what the player has saved once he has typed the word, then quits. Typing swaps the gray
 * button for the red one; confirming is logged and leads to ClearAndQuit, which clears at once and
 * has QuitSoon clear again just before the end.
 */
#include "game/hud/DeleteData.h"

#include <algorithm>

#include "engine/base/Preferences.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Group.h"
#include "framework/PrivacyHelper.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveFiles.h"
#include "game/cloudsave/CloudCopies.h"
#include "game/save/SaveDataManager.h"
#include "game/services/Localytics.h"

namespace game {
namespace {

const engine::Registered<DeleteData> registeredDeleteData;

constexpr std::string_view kWord = "CONFIRM";
constexpr double kSecondsToQuit = 0.5;

// Whoever doesn't want to be followed still doesn't.
void ClearPreferences() {
  framework::PrivacyHelper& privacy = framework::PrivacyHelper::Instance();
  // Read before everything is deleted, as the choice would be lost with the rest.
  const bool isOptOut = privacy.IsOptOut();
  engine::Preferences::DeleteAll();
  if (isOptOut) privacy.SetOptOut(true);
}

void Clear() {
  // Saving ends before the file is deleted, since a later save would bring the old progress back.
  framework::SaveFiles::Close();
  SaveDataManager::Instance().StopSaveData();
  ClearPreferences();
  CloudCopies::Forget();
  framework::SaveDataHelper::DeleteSaveFile();
}

// The store goes on meanwhile, and may have sent something out or kept a preference.
engine::FrameTask QuitSoon() {
  co_await engine::Seconds(kSecondsToQuit);
  // The second run within half a second, so every step of Clear has to bear being repeated.
  Clear();
  engine::Frame::Quit();
}

}  // namespace

engine::FieldList<DeleteData> DeleteData::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&DeleteData::inputField, &DeleteData::button_gray, &DeleteData::button_red>();
}

void DeleteData::OnTextValueChange(const std::string& value) {
  std::string word = value;
  // The letter is taken as unsigned because toupper isn't defined for negative values. "Confirm"
  // matches, "confirm " with a space doesn't.
  std::ranges::transform(word, word.begin(), [](unsigned char letter) { return std::toupper(letter); });
  button_red->SetActive(word == kWord);
  button_gray->SetActive(word != kWord);
}

void DeleteData::OnClickConfirmBtn() {
  const float shownTime = SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", "deleteData_popup", "confirm_deleteData", "mainmenu", 0,
                                    shownTime, "none");
  ClearAndQuit(*this);
}

void DeleteData::ClearAndQuit(engine::Component& host) {
  Clear();
  // Puts the normal time scale back before QuitSoon begins to wait.
  engine::Time::SetScale(1);
  // Keeps buttons from being pressed during the wait; a host without a group quits all the same.
  if (auto* group = host.Find<engine::Group>()) group->Interactable = false;
  host.StartTask(QuitSoon());
}

}  // namespace game
