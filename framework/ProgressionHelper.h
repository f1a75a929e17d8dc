#pragma once

#include <limits>
#include <string>
#include <vector>

#include "framework/FlightHelper.h"
#include "framework/Singleton.h"

namespace framework {

struct UnlockableItem {
  int unlockType = -1;
  int unlockValue = std::numeric_limits<int>::max();
  int itemType = -1;
  int itemId = -1;
  std::string displayName;
  std::string assetName;
};

// Items that unlock when a counter of the player's progress reaches a value. The table "ProgressionUnlocks"
// says which counter and which value; the counters are kept in the save store.
// Nothing in the game uses it yet.
class ProgressionHelper : public Singleton<ProgressionHelper> {
 public:
  // Again whenever a download comes. Without the table, what is known stays.
  void LoadFlightData();
  // Whether the row has all columns; the missing ones are logged.
  static bool IsFlightDataValid(const FlightRowData& rowData);

  // Where the counter is kept.
  static std::string GetSaveKey(int unlockType);
  int GetProgress(int unlockType) const;
  void SetProgress(int unlockType, int progress);
  void IncreaseProgress(int unlockType);

  // An unknown item is logged, and answered with one that never unlocks.
  UnlockableItem GetUnlockableItem(int itemType, int itemId) const;
  bool IsUnlocked(int itemType, int itemId) const;
  std::vector<UnlockableItem> GetAllUnlockedItems(int unlockType) const;

 protected:
  void Initialize() override;

 private:
  void OnFlightDownloaded(OnFlightDownloadedEvent& event);
  const UnlockableItem* FindItem(int itemType, int itemId) const;

  std::vector<UnlockableItem> items_;  // in the order of the table
};

}  // namespace framework
