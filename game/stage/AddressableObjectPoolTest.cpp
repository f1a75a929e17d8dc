/*
 * Tests the object pool on small templates that are written to disk for each test, with time moved
 * on by running frames. Fetch adds a name to the story when a lantern comes, or "no " and the name
 * when it fails, and Tell hands the story over and empties it, so a test can check which answers
 * came and when. An asset source that counts how often it is asked shows how often the template
 * was loaded.
 */
#include <fstream>

#include "engine/scene/Content.h"
#include "framework/FrameworkTest.h"
#include "game/stage/AddressableObjectPool.h"

namespace game {
namespace {

class Lantern : public engine::Component {};
const engine::Registered<Lantern> registeredLantern;

// Everything is here, but whoever loads it has to ask.
class Doorkeeper : public engine::IAssetSource {
 public:
  std::optional<int64_t> MissingBytes(const std::string&) const override {
    ++loads;
    return 0;
  }
  void Download(const std::string&, engine::Answer<>) override {}
  void UpdateCatalogs(engine::Answer<>) override {}

  mutable int loads = 0;
};

class AddressableObjectPoolTest : public framework::FrameworkTest {
 protected:
  AddressableObjectPoolTest() {
    engine::Content::SetFolder(folders.Path() + "/content");
    std::filesystem::create_directories(engine::Content::Folder() / "templates");
    std::ofstream(engine::Content::Folder() / "templates/lantern.template")
        << "object lantern off\n  Lantern\n";
    // Has no Lantern on it, so a pool of lanterns can load this template but gets nothing from it.
    std::ofstream(engine::Content::Folder() / "templates/stone.template") << "object stone\n";
    Start();
    engine::Assets::SetSource(doorkeeper);
    shelf = &engine::SceneObject::Create("shelf");
    shelf->SetPosition({5, 0, 0});
    home = &engine::SceneObject::Create("home");
    pool = std::make_unique<AddressableComponentPool<Lantern>>(engine::TemplateRef{"lantern"}, 60);
  }
  ~AddressableObjectPoolTest() override {
    // Clearing the pool destroys idle lanterns and releases the template, so it comes before the
    // rest is torn down. The content folder is shared by all tests and has to be put back.
    pool.reset();
    engine::Content::SetFolder(folder);
  }

  void Fetch(const std::string& name, AddressableComponentPool<Lantern>& from) {
    from.FetchObjectFromPool(*shelf, {shelf,
                                      [=, this](Lantern& lantern) {
                                        story += name;
                                        lanterns.push_back(&lantern);
                                      },
                                      [=, this] { story += "no " + name; }});
  }
  void Fetch(const std::string& name) { Fetch(name, *pool); }
  void Return(Lantern& lantern) { pool->ReturnObjectToPool(lantern, *home); }
  std::string Tell() { return std::exchange(story, {}); }
  void Wait(double seconds) {
    // Runs in quarter seconds, so 59 seconds are 236 frames, and a deadline is met to within one
    // of them.
    for (; seconds > 0; seconds -= 0.25) engine::Frame::Run(0.25);
  }
  // A template that the pool holds is copied inside the call.
  bool HoldsTemplate() {
    // Asking is a use too: it leaves one more lantern out or waiting, and puts off the clearing.
    // An idle lantern would also answer at once, so the result tells of the template only when
    // none is idle.
    Fetch("?");
    return Tell() == "?";
  }

  const std::filesystem::path folder = engine::Content::Folder();
  const std::shared_ptr<Doorkeeper> doorkeeper = std::make_shared<Doorkeeper>();
  engine::SceneObject* shelf;
  engine::SceneObject* home;
  std::unique_ptr<AddressableComponentPool<Lantern>> pool;
  std::vector<engine::Ref<Lantern>> lanterns;
  std::string story;
};

TEST_F(AddressableObjectPoolTest, AnswersInOrderOnceTheTemplateHasComeAndAtOnceFromThenOn) {
  Fetch("a");
  Fetch("b");
  Fetch("c");
  EXPECT_EQ(Tell(), "");
  RunFrames(3);
  EXPECT_EQ(Tell(), "abc");
  EXPECT_EQ(shelf->Children().size(), 3u);
  Fetch("d");
  EXPECT_EQ(Tell(), "d");
  EXPECT_EQ(doorkeeper->loads, 1);
}

TEST_F(AddressableObjectPoolTest, GivesTheLastOneReturnedAgainInItsNewPlace) {
  Fetch("a");
  Fetch("b");
  RunFrames(3);
  // The second return of lantern 1 must change nothing; were it listed twice, "c" below would be
  // given it again instead of lantern 0.
  for (const size_t i : {0, 1, 1}) Return(*lanterns[i]);
  EXPECT_FALSE(lanterns[1]->Owner().IsActive());
  engine::SceneObject& hook = engine::SceneObject::Create("hook");
  hook.SetPosition({0, 2, 0});
  Lantern* given = nullptr;
  pool->FetchObjectFromPool(hook, {&hook, [&](Lantern& lantern) { given = &lantern; }}, glm::vec3(1, 0, 0));
  EXPECT_EQ(given, lanterns[1].Get());
  EXPECT_TRUE(given->IsRunning());
  EXPECT_EQ(given->Owner().Position(), glm::vec3(1, 2, 0));
  Fetch("c");
  EXPECT_EQ(lanterns.back(), lanterns[0]);
}

TEST_F(AddressableObjectPoolTest, AfterAMinuteOfIdlenessTheObjectsAndTheTemplateGo) {
  Fetch("a");
  Fetch("b");
  RunFrames(3);
  Return(*lanterns[0]);
  // The clearing is due 60 seconds after the last return: the lantern is still there at 59 and
  // gone at 61.
  Wait(59);
  EXPECT_TRUE(lanterns[0]);
  Wait(2);
  EXPECT_FALSE(lanterns[0]);
  EXPECT_EQ(Tell(), "ab");
  EXPECT_TRUE(HoldsTemplate());  // one was out, now two

  for (const size_t i : {1, 2}) Return(*lanterns[i]);
  Wait(61);
  EXPECT_FALSE(HoldsTemplate());
  RunFrames(3);
  // The question asked by HoldsTemplate had to wait for a new load and is answered only now.
  EXPECT_EQ(Tell(), "?");
  EXPECT_EQ(doorkeeper->loads, 2);     // nobody else had kept it either
  lanterns.back()->Owner().Destroy();  // along with a scene, say: it never comes back
  Fetch("c");
  Return(*lanterns.back());
  // The destroyed lantern is still noted as out. The clearing has to drop such dead entries, or
  // the template would be kept for good.
  Wait(61);
  Tell();
  EXPECT_FALSE(HoldsTemplate());
}

TEST_F(AddressableObjectPoolTest, SwitchedOffItKeepsWhatIsIdle) {
  Fetch("a");
  RunFrames(3);
  Return(*lanterns[0]);
  pool->SetClearPoolEnable(false);
  Wait(100);
  EXPECT_TRUE(lanterns[0]);
  // This alone starts no countdown; the fetch and the return that follow do.
  pool->SetClearPoolEnable(true);
  Fetch("b");
  Return(*lanterns[0]);
  Wait(61);
  EXPECT_FALSE(lanterns[0]);
}

TEST_F(AddressableObjectPoolTest, ClearedItCountsOnlyWhatItMadeSince) {
  Fetch("a");
  Fetch("b");
  RunFrames(3);
  pool->ClearPool();
  EXPECT_TRUE(lanterns[0]);
  // The template was given back, so "c" has to wait for a new load. The second clearing forgets
  // it, and no answer comes, not even a failure.
  Fetch("c");
  Tell();
  pool->ClearPool();
  RunFrames(3);
  EXPECT_EQ(Tell(), "");

  Fetch("d");
  RunFrames(3);
  // Made before the clearing, it counts as idle from here on and is destroyed in time, while "d"
  // is still out.
  Return(*lanterns[0]);
  Wait(61);
  EXPECT_FALSE(lanterns[0]);
  Tell();
  EXPECT_TRUE(HoldsTemplate());  // for the one that is out, whatever has come back from before
}

TEST_F(AddressableObjectPoolTest, WhatCannotBeHadIsAnAnswerToo) {
  for (const char* key : {"stone", "nothing"}) {
    AddressableComponentPool<Lantern> bad(engine::TemplateRef{key}, 60);
    Fetch("a", bad);
    Fetch("b", bad);
    RunFrames(3);
    EXPECT_EQ(Tell(), "no ano b") << key;
  }
  EXPECT_NE(TakeLog().find("stone has no Lantern"), std::string::npos);

  engine::SceneObject& hook = engine::SceneObject::Create("hook");
  pool->FetchObjectFromPool(hook, {shelf, [](Lantern&) {}, [this] { story += "none"; }});
  // The target goes while the template is on its way, but the shelf that asks is still there and
  // has to hear of the failure.
  hook.DestroyNow();
  RunFrames(3);
  EXPECT_EQ(Tell(), "none");
}

}  // namespace
}  // namespace game
