/*
 * Drives FetchAll with a pool whose answers the test releases by hand, and compares a story of
 * what was delivered or given back. Each test fetches, lets objects arrive in a chosen order, and
 * reads the story, which Tell empties.
 */
#include "framework/FrameworkTest.h"
#include "game/stage/FetchAll.h"

namespace game {
namespace {

using engine::SceneObject;

class FetchAllTest : public framework::FrameworkTest {
 protected:
  FetchAllTest() {
    Start();
    asker = &SceneObject::Create("asker");
  }

  // From a pool that answers at once where a letter is large, later where it is small, and never for a "-".
  void Fetch(const std::string& names) {
    FetchAll<SceneObject>(
        names.size(),
        [&](size_t i, engine::Answer<SceneObject&> answer) {
          SceneObject& object = SceneObject::Create(names.substr(i, 1));
          if (std::isupper(names[i])) {
            answer.Give(object);
          } else {
            later.push_back({&object, std::move(answer)});
          }
        },
        [this](SceneObject& late) { story += "back " + late.Name + ", "; },
        {asker.Get(), [this](const std::vector<SceneObject*>& objects) {
           for (const SceneObject* object : objects) story += object->Name;
           story += " done, ";
         }});
  }
  void Arrive(size_t i) { later[i].second.Give(*later[i].first); }
  std::string Tell() { return std::exchange(story, {}); }

  engine::Ref<SceneObject> asker;
  std::vector<std::pair<SceneObject*, engine::Answer<SceneObject&>>> later;
  std::string story;
};

TEST_F(FetchAllTest, AnswersOnceWhenAllAreThereOrCannotBeHad) {
  Fetch("ABC");
  EXPECT_EQ(Tell(), "ABC done, ");
  Fetch("");
  EXPECT_EQ(Tell(), " done, ");
  // `later` holds b, d and e; d comes, e fails, so b is the last one missing, and the order is
  // that of asking, not of arrival.
  Fetch("AbCde");
  Arrive(1);
  later[2].second.Fail();
  EXPECT_EQ(Tell(), "");
  Arrive(0);
  EXPECT_EQ(Tell(), "AbCd done, ");
}

TEST_F(FetchAllTest, DoesNotWaitForeverForOneThatNeverComes) {
  Fetch("Ab-");
  Arrive(0);
  // The 49th and the 51st frame lie on either side of the 5 seconds that FetchAll waits.
  RunFrames(49);
  EXPECT_EQ(Tell(), "");
  RunFrames(2);
  EXPECT_EQ(Tell(), "Ab done, ");
  Arrive(1);
  EXPECT_EQ(Tell(), "back -, ");
}

TEST_F(FetchAllTest, GivesBackWhatComesToSomebodyWhoIsGone) {
  Fetch("Abc");
  Arrive(0);
  asker->DestroyNow();
  // c completes the set, but the asker is gone, so all three go back.
  Arrive(1);
  EXPECT_EQ(Tell(), "back A, back b, back c, ");
}

}  // namespace
}  // namespace game
