/*
 * Tests when assets are read, answered and let go, by running frames by hand. The reader of a
 * made-up asset type, the answers and a make-believe source all append to one story, and Next runs
 * some frames and hands that story over, emptied for the next check. The expected strings
 * therefore fix the order of events as well as their number: "read " appears once for each real
 * read, however many asked.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/scene/HeldAsset.h"
#include "engine/scene/ReadAhead.h"
#include "engine/scene/Workshop.h"

namespace engine {
namespace {

std::string story;

struct Song {
  std::string title;
};

}  // namespace

template <>
struct AssetForm<Song> {
  static bool Exists(const std::string& key) { return key != "lost"; }
  // Notes the read before it can fail, so that failed attempts show up in the story too.
  static std::shared_ptr<const Song> Read(const std::string& key) {
    story += "read ";
    if (!Exists(key)) throw ContentError(key, 1, "there is no such song");
    return std::make_shared<const Song>(Song{key});
  }
};

namespace {

class AssetsTest : public testing::Test {
 protected:
  void SetUp() override { story.clear(); }
  void TearDown() override { Frame::End(); }

  void Ask(const std::string& key, const std::string& name) {
    Assets::Load<Song>({key},
                       {&asker, [=](const Loaded<Song>& song) { story += name + " " + song->title + ", "; },
                        [=] { story += name + " none, "; }});
  }
  // The story is emptied on return, so each expectation covers only what happened since the last
  // one.
  static std::string Next(int frames = 1) {
    for (; frames > 0; --frames) Frame::Run(0.1);
    return std::exchange(story, {});
  }

  Object asker;
};

TEST_F(AssetsTest, ComeWhenAllIsMadeThatTheyNeed) {
  for (const char* part : {"a ", "b "}) Workshop::Order(100, [=] { story += part; });
  Ask("tune", "we");
  // The asset is read while the ordered parts are still to be made, but its answer has to wait
  // until the Workshop is idle.
  EXPECT_EQ(Next(2), "read a b ");
  EXPECT_EQ(Next(), "we tune, ");
}

TEST_F(AssetsTest, NoFrameWaitsForAnotherThreadWhileSomebodyWatches) {
  bool isReady = false;
  const auto order = [&] {
    Workshop::Order(
        1, [] { story += "made "; }, [&] { return isReady; });
  };
  order();
  EXPECT_EQ(Next(), "made ");  // it would wait within the call
  Frame::SetWatched(true);
  order();
  Ask("tune", "we");
  // The order isn't ready, so five frames pass with the asset read and its answer held back.
  EXPECT_EQ(Next(5), "read ");
  isReady = true;
  EXPECT_EQ(Next(2), "made we tune, ");
}

TEST_F(AssetsTest, TemplatesThatContentNamesAreReadBeforeTheyAreWanted) {
  const auto folder = std::filesystem::path(testing::TempDir()) / ("ahead-" + std::to_string(getpid()));
  std::filesystem::create_directories(folder / "templates");
  std::ofstream(folder / "templates/stall.template") << "object Stall\n";
  const auto usual = Content::Folder();
  Content::SetFolder(folder);
  ReadAhead::Note("stall");
  ReadAhead::Note("gone");  // which harms nobody but who wants it
  Frame::SetWatched(true);
  Next(20);
  // With the files gone, the template below can only come from what was read ahead.
  std::filesystem::remove_all(folder);
  EXPECT_EQ(Blueprint::GetTemplate("stall")->Copy().Name, "Stall");
  EXPECT_THROW(Blueprint::GetTemplate("gone"), ContentError);
  Content::SetFolder(usual);
}

TEST_F(AssetsTest, AreReadOnceForAllAndKeptAsLongAsSomebodyHoldsThem) {
  Loaded<Song> kept;
  Assets::Load<Song>({"waltz"}, {&asker, [&](const Loaded<Song>& song) { kept = song; }});
  Ask("waltz", "a");
  EXPECT_EQ(story, "");
  // Both requests share one read, and the first only keeps the song without a word.
  EXPECT_EQ(Next(), "read a waltz, ");
  Ask("waltz", "b");
  EXPECT_EQ(story, "");
  EXPECT_EQ(Next(), "b waltz, ");
  // The answer to "b" kept nothing, so this lets go of the last share and "c" has to read again.
  kept = nullptr;
  Ask("waltz", "c");
  EXPECT_EQ(Next(), "read c waltz, ");
}

TEST_F(AssetsTest, AFailureIsAnAnswerTooAndTheNextRequestTriesAgain) {
  const LogCapture log;
  Ask("lost", "a");
  Ask("lost", "b");
  // One failed read answers both. Nothing is kept of it, so "c" below causes another.
  EXPECT_EQ(Next(), "read a none, b none, ");
  Ask("lost", "c");
  EXPECT_EQ(Next(), "read c none, ");
  EXPECT_TRUE(log.Contains("there is no such song"));
}

TEST_F(AssetsTest, OnlyTheLastThingThatAHolderWantsReachesIt) {
  const auto want = [&](HeldAsset<Song>& held, const std::string& key) {
    held.Load({key}, {&asker, [](const Loaded<Song>& song) { story += song->title + ", "; }});
  };
  HeldAsset<Song> held;
  want(held, "waltz");
  want(held, "polka");
  want(held, "waltz");
  Ask("polka", "a");
  // The holder asked three times but hears only of its last wish. The polka is still read, for "a"
  // alone.
  EXPECT_EQ(Next(), "read waltz, read a polka, ");
  Ask("waltz", "b");  // it is held
  Ask("polka", "c");
  EXPECT_EQ(Next(), "b waltz, read c polka, ");
  held.Release();
  EXPECT_FALSE(held);
  Ask("waltz", "d");
  {
    HeldAsset<Song> visitor;
    want(visitor, "polka");
  }
  // The visitor is gone before its answer: its polka is read, but nobody is told.
  EXPECT_EQ(Next(), "read d waltz, read ");
}

// Keeps the answers it is given, so that a test decides when and how each download ends. The stock
// never changes, so "far" counts as missing again once nobody holds it.
class Warehouse : public IAssetSource {
 public:
  std::optional<int64_t> MissingBytes(const std::string& key) const override { return stock.at(key); }
  void Download(const std::string& key, Answer<> answer) override {
    story += "bring " + key + ", ";
    underway.push_back(std::move(answer));
  }
  void UpdateCatalogs(Answer<> answer) override { answer.Give(); }

  std::map<std::string, std::optional<int64_t>> stock;
  std::vector<Answer<>> underway;
};

TEST_F(AssetsTest, WhatComesFromElsewhereWaitsForWholeDownloadsAndTheyForIt) {
  const auto warehouse = std::make_shared<Warehouse>();
  warehouse->stock = {{"far", 5}, {"near", 0}, {"festival", 9}, {"unknown", {}}};
  Assets::SetSource(warehouse);
  const auto download = [&](const std::string& key) {
    Assets::Download(key, {&asker, [=] { story += key + " here, "; }, [=] { story += key + " failed, "; }});
  };

  Ask("far", "a");
  EXPECT_EQ(Next(5), "bring far, ");
  download("festival");
  Ask("near", "b");
  // The festival waits for "far", which is still on its way, while "near" lacks nothing and is
  // read at once.
  EXPECT_EQ(Next(5), "read b near, ");
  warehouse->underway[0].Give();
  EXPECT_EQ(Next(5), "read a far, bring festival, ");

  EXPECT_TRUE(Assets::IsDownloading());
  Ask("far", "c");
  // Now the other way round: "far" has to wait until the festival has ended, even if it fails.
  EXPECT_EQ(Next(5), "");
  warehouse->underway[1].Fail();
  EXPECT_EQ(Next(5), "festival failed, bring far, ");
  download("near");
  download("unknown");
  EXPECT_EQ(Next(5), "");
  warehouse->underway[2].Fail();
  // The failed download doesn't keep "far" from being read. With that load over, the two downloads
  // end without the source: "near" lacks 0 bytes and succeeds, "unknown" has no number and fails.
  EXPECT_EQ(Next(5), "read c far, near here, unknown failed, ");
}

}  // namespace
}  // namespace engine
