#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"
#include "game/terms/MapName.h"
#include "game/terms/TutorialGuideStep.h"

namespace game {

// ---- values that do more than wait in the save

// Answers from memory, and with the live event while one is played. Another map is told to everybody, once
// its tables are read.
class CurrentMapValue : public SavedValue<MapName> {
 public:
  using SavedValue::SavedValue;
  MapName operator()() const;
  void Set(MapName map) const;

 private:
  MapName Read() const;
};

// "Player" and a number, until the player has chosen something.
class PlayerNameValue : public SavedValue<std::string> {
 public:
  using SavedValue::SavedValue;
  std::string operator()() const;
  void Set(const std::string& name) const;
};

class TownNameValue : public SavedValue<std::string> {
 public:
  using SavedValue::SavedValue;
  void Set(const std::string& name) const;
};

// Whoever owns the no-ads product has bought something, and stays so if he loses it.
class HasIapValue : public SavedValue<bool> {
 public:
  using SavedValue::SavedValue;
  bool operator()() const;
};

}  // namespace game

// What the game remembers of the player, a line each: the name that the code uses, the key in the save and
// the default. Here stands what many rooms read. All else stands in the ...Properties.h of the lowest room
// that reads it, under the same name.
namespace game::PlayerPrefsProperties {

// ---- where the player is, and how far
inline const CurrentMapValue CurrentMap{"Current_Map", MapName::Map1_FarmersMarket};
inline const LevelValue UserLevel{"UserLevel"};
inline const SavedValue<int> SessionCount{"SessionCount"};
inline const SavedValue<engine::DateTime> LastLoginDate{"LastLoginDate"};
inline const SavedValue<bool> IsNewUser{"IsNewUser", true};
inline const SavedValue<TutorialGuideStep> CurrentTutorialGuide{"CurrentTutorialGuide",
                                                                TutorialGuideStep::None};
inline const SavedValue<bool> IsDailyQuestUnlocked{"IsDailyQuestUnlocked"};

// ---- names
inline const PlayerNameValue PlayerName{"PlayerName"};
inline const TownNameValue TownName{"TownName", [] { return std::string("Nanovale"); }};

// ---- purchases
inline const SavedValue<bool> HasNoAds{"IsPremium"};
inline const HasIapValue HasIap{"HasIap"};

// ---- settings
bool IsCloudSaveUsual();
inline const SavedValue<bool> EnableMusic{"EnableMusic", true};
inline const SavedValue<bool> EnableSound{"EnableSound", true};
inline const SavedValue<bool> EnableVibrate{"EnableVibrate", true};
inline const SavedValue<bool> EnableTutorialArrow{"EnableTutorialArrow", true};
inline const SavedValue<bool> EnableCloudSave{"BvCloudSaveOn", &IsCloudSaveUsual};

// The keys of the values that lie in files of their own.
std::vector<std::string> SINGLE_SAVE_DATA_KEYS();

// ---- what follows from other values
bool Logined();
bool IsBattlepassUnlocked();

}  // namespace game::PlayerPrefsProperties
