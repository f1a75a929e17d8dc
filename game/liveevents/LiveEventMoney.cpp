#include "game/liveevents/LiveEventMoney.h"

#include <climits>

#include "framework/SaveDataHelper.h"
#include "game/save/Purse.h"

namespace game {

using framework::SaveDataHelper;

int LiveEventMoney::Amount() const {
  return SaveDataHelper::Instance().GetInt(saveKey_, 0);
}
int LiveEventMoney::LifeTimeAmount() const {
  return SaveDataHelper::Instance().GetInt(lifeTimeSaveKey_, 0);
}

void LiveEventMoney::ChangeAfterEnd(int change) const {
  SaveDataHelper::Instance().SetInt(saveKey_, AddWithin(INT_MIN, Amount(), change));
}

void LiveEventMoney::Change(int change) const {
  ChangeAfterEnd(change);
  if (change > 0) SaveDataHelper::Instance().SetInt(lifeTimeSaveKey_, AddWithin(0, LifeTimeAmount(), change));
}

}  // namespace game
