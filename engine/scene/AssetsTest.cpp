#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Frame.h"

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
  static std::string Next(int frames = 1) {
    for (; frames > 0; --frames) Frame::Run(0.1);
    return std::exchange(story, {});
  }

  Object asker;
};

TEST_F(AssetsTest, AreReadOnceForAllAndKeptUntilTheLastGivesBack) {
  Ask("waltz", "a");
  Ask("waltz", "b");
  EXPECT_EQ(story, "");
  EXPECT_EQ(Next(), "read a waltz, b waltz, ");
  Assets::Release<Song>({"waltz"});
  Ask("waltz", "c");
  EXPECT_EQ(story, "");
  EXPECT_EQ(Next(), "c waltz, ");
  for (int i = 0; i < 3; ++i) Assets::Release<Song>({"waltz"});
  Ask("waltz", "d");
  EXPECT_EQ(Next(), "read d waltz, ");
}

TEST_F(AssetsTest, AFailureIsAnAnswerTooAndTheNextRequestTriesAgain) {
  const LogCapture log;
  Ask("lost", "a");
  Ask("lost", "b");
  EXPECT_EQ(Next(), "read a none, b none, ");
  Ask("lost", "c");
  EXPECT_EQ(Next(), "read c none, ");
  EXPECT_TRUE(log.Contains("there is no such song"));
}

TEST_F(AssetsTest, WhoeverGivesBackOrGoesBeforeTheAnswerHearsNothing) {
  Ask("waltz", "a");
  Assets::Release<Song>({"waltz"});
  Ask("waltz", "b");
  {
    Object visitor;
    Assets::Load<Song>({"waltz"}, {&visitor, [](const Loaded<Song>&) { story += "visitor"; }});
  }
  EXPECT_EQ(Next(), "read b waltz, ");
}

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
  EXPECT_EQ(Next(5), "read b near, ");
  warehouse->underway[0].Give();
  EXPECT_EQ(Next(5), "read a far, bring festival, ");

  EXPECT_TRUE(Assets::IsDownloading());
  Assets::Release<Song>({"far"});
  Ask("far", "c");
  EXPECT_EQ(Next(5), "");
  warehouse->underway[1].Fail();
  EXPECT_EQ(Next(5), "festival failed, bring far, ");
  // Given up on its way, it keeps others waiting no longer than it takes.
  Assets::Release<Song>({"far"});
  download("near");
  download("unknown");
  EXPECT_EQ(Next(5), "");
  warehouse->underway[2].Fail();
  EXPECT_EQ(Next(5), "near here, unknown failed, ");
}

}  // namespace
}  // namespace engine
