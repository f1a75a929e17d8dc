/*
 * Follows the promo table through several runs of the game: the built-in table, a download with
 * its media, a restart from the cache, the hash sent to the backend and a cache that can't be
 * read. The parts build on each other, because each run finds the files and preferences that the
 * one before left, so their order matters. A function set as backend plays the server, and
 * RunFrames gives requests time to finish.
 */
#include "engine/base/Files.h"
#include "framework/CrossPromoFlightTable.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "framework/Paths.h"

namespace framework {
namespace {

class CrossPromoTest : public FrameworkTest {
 protected:
  // Writes a reply in the form that the parser reads. The second table, "other", shows that only
  // the rows of "games" become entries.
  static std::string Reply(const std::string& rows) {
    FlightWriter writer(false);
    writer.AddTable("other", "name\na\n", "test");
    writer.AddTable("games",
                    "appName,title,priority,frequency,device,tagline,videoUrl,clickUrl,verifySchema,type,"
                    "imageUrl\n" +
                        rows,
                    "test");
    return writer.Write();
  }
};

TEST_F(CrossPromoTest, FetchesTheTableAndThenItsMedia) {
  auto& table = CrossPromoFlightTable::Instance();
  table.LoadFlightData();
  EXPECT_GE(table.CrossPromoDataList().size(), 2u);

  backend = [](const engine::HttpQuery& query) {
    // One function serves both the table and the video. The %20 in the address reaches it as a
    // blank.
    return query.path == "/video a"
               ? "moving pictures"
               : Reply(
                     "a,A,1,2,googleplay|amazon|GooglePlay,--,http%3A%2F%2Fx%2Fvideo%2520a,"
                     "-,s,3,-\n");
  };
  Start();
  table.DownloadFlight();
  RunFrames(2);
  ASSERT_EQ(table.CrossPromoDataList().size(), 1u);
  CrossPromoData& entry = *table.CrossPromoDataList()[0];
  // "GooglePlay" is dropped because the names are compared with their case.
  EXPECT_EQ(entry.device, (std::vector{CrossPromoDevice::GooglePlay, CrossPromoDevice::Amazon}));
  EXPECT_EQ(entry.tagline, "");
  EXPECT_EQ(entry.type, CrossPromoType::Interstitial);
  EXPECT_EQ(entry.videoUrl, "http://x/video%20a");

  std::string answers;
  const auto keep = [&](bool isReady, const std::string& path) {
    answers += isReady ? engine::Files::ReadText(path) + ";" : "none" + path + ";";
  };
  entry.GetVideoFilePath(keep);
  entry.GetImageFilePath(keep);
  entry.DownloadFile();
  // The picture has no address and is refused at once, while the video has to wait for frames.
  EXPECT_EQ(answers, "none;");
  RunFrames(3);
  EXPECT_EQ(answers, "none;moving pictures;");
  // The file is there now, so the answer comes without another frame.
  entry.GetVideoFilePath(keep);
  EXPECT_EQ(answers, "none;moving pictures;moving pictures;");

  End();
  auto& next = CrossPromoFlightTable::Instance();
  next.LoadFlightData();
  ASSERT_EQ(next.CrossPromoDataList().size(), 1u);
  // A new entry is not ready until DownloadFile finds the file of the earlier run; no frames are
  // needed for that.
  next.CrossPromoDataList()[0]->DownloadFile();
  EXPECT_TRUE(next.CrossPromoDataList()[0]->IsVideoReady());

  End();
  const std::string cache = Paths::Combine(Paths::FlightCacheDirectory(), "crossPromoFlight.txt");
  std::string known;
  backend = [&](const engine::HttpQuery& query) {
    if (const std::string* hash = query.fields.Find("lastUpdateHash")) known += *hash + ";";
    return R"({"status":"skip"})";
  };
  Start();
  // Forgets whatever Start may have sent, so that only the two downloads below are counted.
  known.clear();
  const std::string hash = CrossPromoFlightTable::Instance().LastUpdateHash();
  CrossPromoFlightTable::Instance().DownloadFlight();
  // The fields are put together when DownloadFlight is called, so the first request still carries
  // the hash and the second, without a file, an empty one.
  engine::Files::Delete(cache);
  CrossPromoFlightTable::Instance().DownloadFlight();
  RunFrames(2);
  EXPECT_EQ(known, hash + ";;");

  End();
  // A lone bracket can't be parsed, so the cached file is dropped and the built-in table, with its
  // two or more entries, takes over.
  engine::Files::Write(cache, "{");
  EXPECT_GE(CrossPromoFlightTable::Instance().FlightData().size(), 1u);
  EXPECT_GE(CrossPromoFlightTable::Instance().CrossPromoDataList().size(), 2u);
}

}  // namespace
}  // namespace framework
