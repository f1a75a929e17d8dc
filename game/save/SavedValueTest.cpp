/*
 * Tests when a kept list is read from the store again and when it holds on to what isn't saved
 * yet. One list is changed with saving and one ahead of it, and both go through another save, a
 * new run and a write that fails.
 */
#include "framework/FrameworkTest.h"
#include "framework/SaveDataHelper.h"
#include "game/save/SavedValue.h"

namespace game {
namespace {

using Numbers = std::vector<int>;

const SavedValue<Numbers> prizes{"Prizes", [] { return Numbers{7}; }};
const SavedValue<Numbers> coins{"Coins"};

class SavedValueTest : public framework::FrameworkTest {
 protected:
  static framework::SaveDataHelper& Store() { return framework::SaveDataHelper::Instance(); }
  static void Add(Numbers& numbers) { numbers.push_back(1); }
};

TEST_F(SavedValueTest, AKeptListIsReadAnewWithAnotherSaveAndAnotherRun) {
  EXPECT_EQ(prizes(), Numbers{7});
  prizes.Change(&Add);
  coins.ChangeUnsaved(&Add);
  framework::SaveData other;
  other.SetList<int>("Prizes", {3});
  Store().OverrideSaveData(other);
  EXPECT_EQ(prizes(), Numbers{3});
  // The unsaved 1 was ahead of the replaced save, and the other one has no coins.
  EXPECT_EQ(coins(), Numbers());

  prizes.Change(&Add);
  coins.ChangeUnsaved(&Add);
  End();
  // The 3 is from the other save and the 1 from Change, which handed it to the store; the 1 in
  // coins never got there.
  EXPECT_EQ(prizes(), (Numbers{3, 1}));
  EXPECT_EQ(coins(), Numbers());
}

// What has yet to be saved was no part of that write.
TEST_F(SavedValueTest, AnUndoneWriteLeavesOnlyWhatIsNotSavedYet) {
  prizes.Set({2});
  coins.ChangeUnsaved(&Add);
  EXPECT_THROW(Store().SaveTogether([] {
    prizes.Change(&Add);
    throw std::runtime_error("out of order");
  }),
               std::runtime_error);
  // Was {2, 1} inside the group until the exception undid it.
  EXPECT_EQ(prizes(), Numbers{2});
  EXPECT_EQ(coins(), Numbers{1});
  coins.Save();
  End();
  EXPECT_EQ(coins(), Numbers{1});
}

}  // namespace
}  // namespace game
