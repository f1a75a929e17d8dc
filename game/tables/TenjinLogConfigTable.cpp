#include "game/tables/TenjinLogConfigTable.h"

namespace game {

void TenjinLogConfigTable::Add(Row row) {
  if (row->key == "FirstNRv") FirstNRv = row;
  if (row->key == "PlayedNMins") PlayedNMins = row;
  if (row->key == "EnableUnlockSecondStore") EnableLogUnlockSecondStore = row->enable;
  if (row->key == "EnableUnlockThirdStore") EnableLogUnlockThirdStore = row->enable;
}

}  // namespace game
