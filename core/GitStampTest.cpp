/*
 * Writes a stamp into a scratch content folder and checks what GitStamp makes of it. Stamp() has
 * to come before the lookups it is meant for, as the states are kept once read.
 */
#include <gtest/gtest.h>

#include "core/GitStamp.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Content.h"

namespace core {
namespace {

class GitStampTest : public testing::Test {
 protected:
  // Puts back the content folder, which other tests share.
  ~GitStampTest() override { engine::Content::SetFolder(before_); }

  void Stamp(const std::string& json) {
    // Drops the states kept from an earlier stamp; otherwise a second Stamp() in the same test
    // would go unnoticed.
    engine::ResetStatics();
    engine::Content::SetFolder(folders_.Path());
    engine::Files::Write(folders_.Path() + "/Generated/GitStamp", json);
  }

 private:
  engine::ScratchFolders folders_;
  std::filesystem::path before_ = engine::Content::Folder();
};

TEST_F(GitStampTest, TellsWhatTheBuildWasMadeFrom) {
  Stamp(R"({"com.brimvel.tessel-orvane":{"Hash":"abc","URL":"git"},"whoami":{"Path":"Ann","URL":"ann@x"},")" +
        engine::Device::Current().applicationId + R"(":{"Hash":"def"}})");
  // Only the second of the two ids is in the stamp, so the lookup goes past the first.
  EXPECT_EQ(GitStamp::TesselState().Hash, "abc");
  EXPECT_EQ(GitStamp::TesselState().RefName, "");
  EXPECT_EQ(GitStamp::QRTState().Hash, "");
  EXPECT_EQ(GitStamp::BuildMasterName(), "Ann");
  EXPECT_EQ(GitStamp::BuildMasterEmail(), "ann@x");
  EXPECT_TRUE(GitStamp::IsGitControlledProject());
}

TEST_F(GitStampTest, KnowsNothingWithoutAStamp) {
  const engine::LogCapture log;
  Stamp("");
  EXPECT_FALSE(GitStamp::IsGitControlledProject());
  EXPECT_EQ(log.Text(), "");
  Stamp("{\"a\":");
  EXPECT_FALSE(GitStamp::IsGitControlledProject());
  EXPECT_EQ(log.Text(), "[Tonsole] [GitStamp] wasn't able to read git data file from Resources/Generated\n");
}

}  // namespace
}  // namespace core
