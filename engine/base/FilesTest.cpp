/*
 * Tries the file functions on the real disk, below a scratch folder that goes away with its test,
 * and then the choice of the user's folders. The fixture turns names into paths and failing
 * actions into the kind of their error. DiskFault stages the failures of the disk and FakeClock
 * the passing of time, so nothing has to be filled or waited for.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"

namespace engine {
namespace {

class FilesTest : public testing::Test {
 protected:
  std::string In(const std::string& name) const { return Files::Join(folders_.Path(), name); }

  FileErrorKind ErrorOf(const std::function<void()>& action) const {
    try {
      action();
    } catch (const FileError& error) {
      return error.Kind();
    }
    // FAIL returns without a value and so can't stand in a function that gives one. Errors other
    // than a FileError pass through to GoogleTest, which fails the test.
    ADD_FAILURE() << "no error";
    return FileErrorKind::Other;
  }

 private:
  ScratchFolders folders_;
};

TEST_F(FilesTest, AFailedWriteLeavesTheOldContent) {
  const std::string path = In("flight/save");
  Files::Write(path, "first");
  {
    // Room for three bytes: "second" needs six and fails, "3rd" needs three and must still fit, so
    // the failed write may not have used up any room.
    const DiskFault full(3);
    try {
      Files::Write(path, "second");
      FAIL() << "no error";
    } catch (const FileError& error) {
      EXPECT_TRUE(std::string(error.what()).starts_with("disk full")) << error.what();
    }
    Files::Write(path, "3rd");
  }
  EXPECT_EQ(Files::ReadBytes(path), "3rd");
  // Nor may the failed write leave a half-written file beside the real one.
  EXPECT_EQ(Files::List(In("flight")), std::vector{path});
}

TEST_F(FilesTest, ErrorsTellWhatIsWrong) {
  Files::Write(In("file"), "");
  EXPECT_EQ(ErrorOf([&] { Files::ReadBytes(In("none")); }), FileErrorKind::NotFound);
  EXPECT_EQ(ErrorOf([&] { Files::Write(In("file/below"), ""); }), FileErrorKind::NotFound);
  EXPECT_EQ(ErrorOf([&] { Files::ReadBytes(""); }), FileErrorKind::InvalidPath);
  // The length of 6 keeps what stands behind the zero byte. Without it the name would end there
  // and be that of the existing file.
  EXPECT_EQ(ErrorOf([&] { Files::Delete(In(std::string("file\0x", 6))); }), FileErrorKind::InvalidPath);
  EXPECT_EQ(ErrorOf([&] { Files::Write(In(std::string(300, 'a')), ""); }), FileErrorKind::PathTooLong);
  const DiskFault locked(0, FileErrorKind::AccessDenied);
  try {
    Files::Write(In("file"), "");
    FAIL() << "no error";
  } catch (const FileError& error) {
    EXPECT_NE(std::string(error.what()).find(" permi"), std::string::npos) << error.what();
  }
}

TEST_F(FilesTest, FoldersAreListedAndDeletedWhole) {
  Files::Write(In("logs/b"), "\xEF\xBB\xBFtext");
  Files::Write(In("logs/a"), "");
  Files::Write(In("logs/below/c"), "");
  EXPECT_EQ(Files::List(In("logs")), (std::vector{In("logs/a"), In("logs/b")}));
  EXPECT_TRUE(Files::List(In("none")).empty());
  EXPECT_EQ(Files::ReadText(In("logs/b")), "text");
  EXPECT_EQ(Files::ReadBytes(In("logs/b")).size(), 7u);
  EXPECT_EQ(Files::SetAside(In("logs/b")), In("logs/b.damaged"));
  EXPECT_TRUE(Files::Delete(In("logs")));
  EXPECT_FALSE(Files::Delete(In("logs")));
  EXPECT_FALSE(Files::Exists(In("logs")));
}

TEST_F(FilesTest, TimesFollowTheGamesClock) {
  FakeClock clock;
  Files::Write(In("session"), "");
  clock.Advance(60.25);
  EXPECT_EQ((Clock::UtcNow() - Files::WriteTime(In("session"))).TotalSeconds(), 60.25);
  // Where a system counts seconds and nanoseconds, the latter can't be negative: half a second
  // before 1970 is -1 s and 500,000,000 ns.
  Files::SetWriteTime(In("session"), DateTime::UnixEpoch() - TimeSpan::FromSeconds(0.5));
  EXPECT_EQ(Files::WriteTime(In("session")), DateTime::UnixEpoch() - TimeSpan::FromSeconds(0.5));
}

TEST_F(FilesTest, TwoWritersOfOneFileDontMix) {
  // Both are open at once, so until Finish their bytes must lie apart; whoever finishes last gives
  // the content.
  FileWriter first(In("video"));
  FileWriter second(In("video"));
  first.Write("aaaa");
  second.Write("b");
  second.Finish();
  EXPECT_EQ(Files::ReadBytes(In("video")), "b");
  first.Finish();
  EXPECT_EQ(Files::ReadBytes(In("video")), "aaaa");
}

TEST(Folders, ComeFromTheUsersSettings) {
  const char* const given = std::getenv("XDG_DATA_HOME");
  // Copied, because setenv may invalidate what getenv gave.
  const std::string before = given ? given : "";
  setenv("XDG_DATA_HOME", "/data", 1);
  EXPECT_EQ(Folders::Data(), "/data/pebbleford");
  setenv("XDG_DATA_HOME", "relative", 1);
  EXPECT_TRUE(Folders::Data().ends_with("/.local/share/pebbleford")) << Folders::Data();
  given ? setenv("XDG_DATA_HOME", before.c_str(), 1) : unsetenv("XDG_DATA_HOME");
  const ScratchFolders scratch;
  EXPECT_TRUE(Folders::Cache().starts_with(scratch.Path()));
}

}  // namespace
}  // namespace engine
