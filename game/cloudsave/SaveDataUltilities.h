#pragma once

#include "framework/SaveDataHelper.h"

namespace game {

// How far a save is, and which of two is further: -1 for the first, 1 for the second, 0 when neither is.
class SaveDataUltilities {
 public:
  // What the player can't lose again decides, and his money where that is the same. Saves that are each ahead
  // in something, also in gems, tickets, upgrades or purchases, are for him to choose from. Where neither is,
  // the second one counts, as the newer of both: he has only spent something there.
  static int CompareSaveData(const framework::SaveData& first, const framework::SaveData& second);
  // Whether it has anything that the other save doesn't have; money counts where the rest is the same.
  static bool IsAhead(const framework::SaveData& save, const framework::SaveData& other);
  // The same, and money that was earned counts in any case: somebody may have saved up for something.
  static bool HasAnyMore(const framework::SaveData& save, const framework::SaveData& other);
  // Whether something was paid for with real money that the other save doesn't have.
  static bool HasMorePaid(const framework::SaveData& save, const framework::SaveData& other);

  // The same for a manager of copies, in its own words: the player's save as it is now, and a copy. Whoever
  // had to wait long for the copy may have played on.
  template <class State>
  static State CompareWithCopy(const framework::SaveData& copy) {
    const int ahead = CompareSaveData(framework::SaveDataHelper::Instance().GetFullSaveData(), copy);
    if (ahead == 0) return State::Equal;
    return ahead > 0 ? State::ApplyCloudSave : State::ApplyLocal;
  }

  static int CompareCustomizationNum(const framework::SaveData& first, const framework::SaveData& second);
  static int CompareUnlockMaps(const framework::SaveData& first, const framework::SaveData& second);
  static int CompareUnlockNodes(const framework::SaveData& first, const framework::SaveData& second);
  static int CompareMoney(const framework::SaveData& first, const framework::SaveData& second);

  // Hats, outfits and pets, without the hat that stands for none.
  static int GetCustomizationNum(const framework::SaveData& save);
  static int GetUnlockMapNum(const framework::SaveData& save);
  static int GetUnlockNodeNum(const framework::SaveData& save);
  // Whether nobody has got anywhere yet. The shop is open before anything else is: what was bought there
  // counts even when all gems are spent.
  static bool CheckIfEmptySaveData(const framework::SaveData& save, int littleMoney = 0);
};

}  // namespace game
