#pragma once

#include <string_view>

#include "framework/Singleton.h"
#include "game/save/SaveDataVersion.h"

namespace game {

struct SaveUpgrade;

// Brings the save of an older version of the game forward, step by step. Each step and the version that it
// leads to reach the file together, so that a game that is killed, or a step that fails, loses nothing: the
// next start goes on from there.
//
//   if (SaveDataUpgrader::Instance().NeedUpgradeData())
//   SaveDataUpgrader::Instance().UpgradeToLatestVersion();
class SaveDataUpgrader : public framework::Singleton<SaveDataUpgrader> {
 public:
  // 10411 for "1.4.11", 0 for a text that is no version.
  static SaveDataVersion StringToSaveDataVersion(std::string_view versionText);

  bool NeedUpgradeData();
  // Loads the player's state anew.
  void UpgradeToLatestVersion();

 protected:
  void Initialize() override;

 private:
  SaveDataVersion StoredVersion() const;
  void RunUpgrades();
  void Run(const SaveUpgrade& step);

  SaveDataVersion applicationVersion_{};
};

}  // namespace game
