/*
 * Runs a change and the saving of everything still waiting as one grouped write of the store, and
 * on request forces that write to the disk.
 */
#include "game/save/SaveTogether.h"

#include "framework/SaveDataHelper.h"
#include "game/save/SaveDataManager.h"

namespace game {

void SaveTogether(const std::function<void()>& change) {
  SaveDataManager& player = SaveDataManager::Instance();
  framework::SaveDataHelper::Instance().SaveTogether([&] {
    if (change) change();
    // Comes after the change and inside the same group, so that both go into one write.
    player.SaveWhatWaits();
  });
}

bool SaveAndWait(const std::function<void()>& change) {
  SaveTogether(change);
  return framework::SaveDataHelper::Instance().SaveImmediate();
}

}  // namespace game
