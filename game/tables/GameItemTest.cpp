#include "engine/base/Files.h"
#include "engine/scene/Content.h"
#include "framework/FrameworkTest.h"
#include "game/tables/GameItemMap.h"

namespace game {
namespace {

TEST(GameItem, GoodsAreStackedInRowsAndLayers) {
  ResourceItem item;
  EXPECT_EQ(item.GetCurrentPosAndAnglesInBox(3).scale, glm::vec3(0));
  item.placementInBox = ResourcePlacementInContainer{.StartPos = {1, 1, 1},
                                                     .MaxRow = 2,
                                                     .MaxCol = 3,
                                                     .MaxHeight = 2,
                                                     .XIncrement = 1,
                                                     .YIncrement = 10,
                                                     .ZIncrement = 100};
  const auto at = [&](int number) { return item.GetCurrentPosAndAnglesInBox(number).position; };
  EXPECT_EQ(at(0), glm::vec3(1, 1, 1));
  EXPECT_EQ(at(4), glm::vec3(2, 1, 101));
  EXPECT_EQ(at(6), glm::vec3(1, 11, 1));
  EXPECT_EQ(at(12), at(0));
  item.placementInBox->MaxHeight = 0;
  EXPECT_EQ(at(12), glm::vec3(1, 21, 1));
}

class GameItemMapTest : public framework::FrameworkTest {
 protected:
  GameItemMapTest() { engine::Content::SetFolder(engine::Folders::Data()); }
  ~GameItemMapTest() override { engine::Content::SetFolder(built_); }

  void Write(const std::string& key, const std::string& text) { WriteFile("assets/" + key + ".asset", text); }
  static void WriteFile(const std::string& name, const std::string& text) {
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), name), text);
  }

 private:
  const std::filesystem::path built_ = engine::Content::Folder();
};

TEST_F(GameItemMapTest, FetchesWhatIsMissingUntilItIsThere) {
  Start();
  const auto known = std::make_shared<HeadItem>();
  GameItemMap<HeadItem> hats({known}, "Head_");
  std::string story;
  hats.CheckRemoteItems({0}, [&] { story += "known "; });
  EXPECT_EQ(story, "known ");

  WriteFile("models/hat-straw.model", "");
  Write("Head_7", "HeadItem\n  id: 7\n  modelRef: hat-straw\n");
  Write("Head_9", "PetItem\n  id: 9\n");
  hats.CheckRemoteItems({7, 8}, [&] { story += "both "; });
  hats.CheckRemoteItems({9}, [&] { story += "odd "; });
  RunFrames(5);
  EXPECT_EQ(hats.TryGetValue(7)->ModelRef().Key, "hat-straw");
  EXPECT_EQ(story, "known ");

  Write("Head_8", "HeadItem\n  id: 8\n");
  RunFrames(290);
  EXPECT_EQ(story, "known ");
  RunFrames(20);
  EXPECT_EQ(story, "known both ");
  EXPECT_EQ(hats.ItemList(), (std::vector{0, 7, 8}));  // nothing of another kind
}

}  // namespace
}  // namespace game
