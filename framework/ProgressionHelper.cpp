/*
 * Decides which items are unlocked by comparing saved counters with the values of a table. The
 * table is loaded into items_ at the start and again after a download; the counters are read from
 * the save store at each question, so a changed counter counts at once. Items are found by their
 * type and id together, counters by the unlock type alone, so many items can share one counter.
 */
#include "framework/ProgressionHelper.h"

#include <algorithm>

#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

constexpr std::string_view kProgressionTag = "Progression";

}  // namespace

void ProgressionHelper::Initialize() {
  LoadFlightData();
  // Comes after a first load, so the items are there even when no download follows.
  EventCenter::RegisterEvent<OnFlightDownloadedEvent, &ProgressionHelper::OnFlightDownloaded>(this);
}

void ProgressionHelper::OnFlightDownloaded(OnFlightDownloadedEvent&) {
  LoadFlightData();
}

// Later rows may lack a column and then have its default.
void ProgressionHelper::LoadFlightData() {
  const auto table = FlightHelper::GetTableData("ProgressionUnlocks");
  if (!table) {
    BvDebug::LogError(kProgressionTag, "Flight doesn't have 'ProgressionUnlocks' table");
    return;
  }
  // Emptied only once a table is there. From here on, a table without rows or with a missing
  // column leaves no items at all.
  items_.clear();
  // Only the first row is checked, and only if there is one, since begin() of an empty table must
  // not be read.
  if (table->Count() > 0 && !IsFlightDataValid(*table->begin())) return;
  for (const FlightRowData& row : *table) {
    const UnlockableItem item{.unlockType = row.GetValue<int>("unlockType"),
                              .unlockValue = row.GetValue<int>("unlockValue"),
                              .itemType = row.GetValue<int>("itemType"),
                              .itemId = row.GetValue<int>("itemId"),
                              .displayName = row.GetValue<std::string>("displayName"),
                              .assetName = row.GetValue<std::string>("assetName")};
    // Looked up before the row is added; afterwards the item would find itself.
    const bool isKnown = FindItem(item.itemType, item.itemId) != nullptr;
    items_.push_back(item);
    if (!isKnown) continue;
    BvDebug::LogErrorFormat(kProgressionTag,
                            "Load flight data failed: error = item {0} of type {1} is there twice",
                            item.itemId, item.itemType);
    // Loading ends at the first repeated item, which is already in the list. Rows A, B, A, C leave
    // A, B, A; C is not loaded, and FindItem gives the first A.
    return;
  }
}

bool ProgressionHelper::IsFlightDataValid(const FlightRowData& rowData) {
  bool isValid = true;
  for (const char* column : {"unlockType", "unlockValue", "itemType", "itemId", "displayName", "assetName"}) {
    if (rowData.Data().Contains(column)) continue;
    BvDebug::LogErrorFormat(kProgressionTag, "Flight table doesn't have '{0}' column", column);
    // Goes on instead of returning, so one load logs all missing columns.
    isValid = false;
  }
  return isValid;
}

std::string ProgressionHelper::GetSaveKey(int unlockType) {
  // The number is part of the saved key, so renumbering an unlock type in the table cuts it off
  // from the progress saved so far.
  return engine::Format("{0}_{1}", SaveKeys::PROGRESSION_PROGRESS_VALUE, unlockType);
}

int ProgressionHelper::GetProgress(int unlockType) const {
  // A counter that was never saved is 0, so an item with the unlock value 0 is open from the
  // start.
  return SaveDataHelper::Instance().GetInt(GetSaveKey(unlockType), 0);
}

void ProgressionHelper::SetProgress(int unlockType, int progress) {
  SaveDataHelper::Instance().SetInt(GetSaveKey(unlockType), progress);
}

void ProgressionHelper::IncreaseProgress(int unlockType) {
  SetProgress(unlockType, GetProgress(unlockType) + 1);
}

const UnlockableItem* ProgressionHelper::FindItem(int itemType, int itemId) const {
  const auto found = std::ranges::find_if(
      items_, [&](const UnlockableItem& item) { return item.itemType == itemType && item.itemId == itemId; });
  // Points into items_ and is no longer valid after the next load, so it isn't kept;
  // GetUnlockableItem hands out a copy.
  return found == items_.end() ? nullptr : &*found;
}

UnlockableItem ProgressionHelper::GetUnlockableItem(int itemType, int itemId) const {
  if (const UnlockableItem* item = FindItem(itemType, itemId)) return *item;
  BvDebug::LogErrorFormat(kProgressionTag, "Invalid item: itemType = {0}, itemId = {1}", itemType, itemId);
  // The defaults of the struct make this item: its unlock value is the largest int.
  return {};
}

bool ProgressionHelper::IsUnlocked(int itemType, int itemId) const {
  const UnlockableItem item = GetUnlockableItem(itemType, itemId);
  // Reaching the value is enough: with the value 5, a counter of 4 is locked and one of 5 is
  // unlocked.
  return GetProgress(item.unlockType) >= item.unlockValue;
}

std::vector<UnlockableItem> ProgressionHelper::GetAllUnlockedItems(int unlockType) const {
  std::vector<UnlockableItem> unlocked;
  // All items asked for share this counter, so one read before the loop will do. At 5, items with
  // the values 3 and 5 are taken and one with 6 is not, in the order of the table.
  const int progress = GetProgress(unlockType);
  std::ranges::copy_if(items_, std::back_inserter(unlocked), [&](const UnlockableItem& item) {
    return item.unlockType == unlockType && item.unlockValue <= progress;
  });
  return unlocked;
}

}  // namespace framework
