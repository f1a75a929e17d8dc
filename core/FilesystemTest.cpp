/*
 * Exercises the Filesystem functions on scratch folders, with disk faults and with a replaced
 * disk, checking what a call returns and what it leaves behind. The last result, error text,
 * failures and paths are static state, so an expectation about them has to stand before the next
 * call that changes them. The fixture resets statics for each test; In() gives paths in its
 * folder, and visits_ is the record that several tests write and read back.
 */
#include <gtest/gtest.h>

#include "core/Filesystem.h"
#include "core/SerialVersion.h"
#include "core/TimeInterval.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"

namespace core {
namespace {

using engine::Files;

struct Visit {
  std::string ID;
  std::vector<int64_t> Starts;
  TimeInterval Lasted;

  bool operator==(const Visit&) const = default;
  static auto Fields() { return engine::Fields<&Visit::ID, &Visit::Starts, &Visit::Lasted>(); }
};

struct Visits {
  SerialVersion WrittenBy;
  std::vector<Visit> Last;

  bool operator==(const Visits&) const = default;
  static auto Fields() { return engine::Fields<&Visits::WrittenBy, &Visits::Last>(); }
};

class FilesystemTest : public testing::Test {
 protected:
  FilesystemTest() { engine::ResetStatics(); }
  std::string In(const std::string& name) const { return Files::Join(folders_.Path(), name); }

  // Values that a careless round trip would change: a letter outside ASCII, INT64_MAX, which a
  // double can only hold as 2^63, an empty list, a negative interval and a visit left at its
  // defaults.
  const Visits visits_{"2.1.0-rc",
                       {{"a\u00e9", {INT64_MAX, 2}, TimeInterval(-5)}, {"b", {}, TimeInterval(5, true)}, {}}};

 private:
  engine::ScratchFolders folders_;
};

TEST_F(FilesystemTest, RecordsComeBackFromTheDiskAsTheyWere) {
  const std::string path = In("qrt/logs/sm");
  EXPECT_EQ(Filesystem::GetLastIOResult(), IOResult::None);
  ASSERT_TRUE(Filesystem::TryWriteJson(path, visits_));
  EXPECT_TRUE(Files::ReadBytes(path).starts_with("\xEF\xBB\xBF{\"WrittenBy\":\"2.1.0-rc\","));
  EXPECT_EQ(Filesystem::TryReadJson<Visits>(path), visits_);
  EXPECT_EQ(Filesystem::GetLastIOResult(), IOResult::Success);
  EXPECT_EQ(Filesystem::LastReadPath(), path);

  Visits others;
  EXPECT_TRUE(Filesystem::TryPopulateJson(path, others));
  EXPECT_EQ(others, visits_);
}

TEST_F(FilesystemTest, ACutOffFileHoldsNothing) {
  const std::string path = In("sm");
  ASSERT_TRUE(Filesystem::TryWriteJson(path, visits_));
  const std::string whole = Files::ReadBytes(path);
  // Cuts to nothing, within the three-byte mark, after the mark alone, in the middle and one byte
  // before the end. `whole` was read beforehand because each pass overwrites the file.
  for (const size_t size : {size_t{0}, size_t{2}, size_t{3}, whole.size() / 2, whole.size() - 1}) {
    ASSERT_TRUE(Filesystem::TryWriteText(path, whole.substr(0, size)));
    EXPECT_FALSE(Filesystem::TryReadJson<Visits>(path)) << size;
    EXPECT_EQ(Filesystem::GetLastIOResult(), IOResult::UnknownFailure);
  }
}

TEST_F(FilesystemTest, AFullDiskLeavesTheOldFile) {
  const std::string path = In("sm");
  ASSERT_TRUE(Filesystem::TryWriteJson(path, visits_));
  {
    const engine::DiskFault full(10);
    EXPECT_FALSE(Filesystem::TryWriteJson(path, Visits()));
  }
  EXPECT_EQ(Filesystem::GetLastIOResult(), IOResult::DiskFull);
  // Has to come before the read, whose success empties the error text again.
  EXPECT_EQ(Filesystem::GetLastError(), "disk full: \"" + path + "\"");
  EXPECT_EQ(Filesystem::TryReadJson<Visits>(path), visits_);
  EXPECT_EQ(Filesystem::GetLastError(), "");
}

TEST_F(FilesystemTest, FailuresHaveTheirResults) {
  ASSERT_TRUE(Filesystem::TryWriteText(In("array"), "[1]"));
  // The explicit length 3 keeps the zero byte in the name, and 300 letters exceed the 255 that
  // common file systems allow for one name. The last file is readable JSON, but a list where a map
  // is asked for.
  const std::pair<std::string, IOResult> cases[] = {{In("none"), IOResult::PathNotFound},
                                                    {"", IOResult::PathNotValid},
                                                    {In(std::string("a\0b", 3)), IOResult::PathNotValid},
                                                    {In(std::string(300, 'a')), IOResult::PathNotValid},
                                                    {In("array"), IOResult::UnknownFailure}};
  for (const auto& [path, result] : cases) {
    EXPECT_FALSE(Filesystem::TryReadJson<engine::Value::Map>(path));
    EXPECT_EQ(Filesystem::GetLastIOResult(), result) << path;
  }
  EXPECT_EQ(Filesystem::TryReadJson<engine::Value::List>(In("array"))->size(), 1u);
  const std::pair<engine::FileErrorKind, IOResult> faults[] = {
      {engine::FileErrorKind::InUse, IOResult::FileAlreadyInUse},
      {engine::FileErrorKind::AccessDenied, IOResult::NotPermitted}};
  for (const auto& [kind, result] : faults) {
    const engine::DiskFault fault(0, kind);
    EXPECT_FALSE(Filesystem::TryWriteText(In("x"), "x"));
    EXPECT_EQ(Filesystem::GetLastIOResult(), result);
  }
}

TEST_F(FilesystemTest, RemembersTheLastFourFailures) {
  const std::string path = In("none");
  for (int i = 0; i < 5; ++i) EXPECT_FALSE(Filesystem::TryReadText(path));
  ASSERT_TRUE(Filesystem::TryWriteText(path, "{}"));
  EXPECT_FALSE(Filesystem::TryGetLastException(false, false));
  const std::exception_ptr error = Filesystem::TryGetLastException(true);
  EXPECT_EQ(Filesystem::InterpretException(error), IOResult::PathNotFound);
  const std::exception_ptr silenced = Filesystem::TryGetLastException();
  // Exception pointers are equal only when they refer to the same exception object, so these are
  // two separate failures of the same kind.
  EXPECT_NE(silenced, error);
  EXPECT_EQ(Filesystem::InterpretException(silenced), IOResult::PathNotFound);
  // With the write above these make four successes in a row, after which no failure is left:
  // successes take up places among the four too. The write alone had not hidden the earlier
  // failures.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Filesystem::TryReadJsonObject(path));
  EXPECT_FALSE(Filesystem::TryGetLastException());
}

TEST_F(FilesystemTest, TheDiskCanBeReplaced) {
  // Ignores paths and holds one content, so what is written as "a" is read back as "b".
  struct Memory : IFileSystem {
    std::string ReadBytes(const std::string&) const override { return content; }
    void Write(const std::string&, std::string_view bytes) override { content = bytes; }
    std::string content;
  } memory;
  Filesystem::OverrideImpl() = &memory;
  EXPECT_TRUE(Filesystem::TryWriteJson("a", std::vector{1, 2}));
  EXPECT_EQ(Filesystem::TryReadJsonArray("b")->size(), 2u);
  // `memory` is local, so the override must be taken back before the test returns. The checks
  // above are EXPECTs, which carry on after a failure.
  Filesystem::OverrideImpl() = nullptr;
  EXPECT_FALSE(Filesystem::TryReadJsonArray(In("b")));
}

TEST_F(FilesystemTest, TextsAreReadWithoutTheirMark) {
  const std::string path = In("text");
  // Two literals, because an "a" right after \xBF would be taken as another digit of that escape.
  ASSERT_TRUE(Filesystem::TryWriteText(path,
                                       "\xEF\xBB\xBF"
                                       "a\r\n\nb\n"));
  // The text keeps its line ends as they are. As lines, both kinds of end count, the empty line
  // stays, and the last end starts no further line.
  EXPECT_EQ(Filesystem::TryReadText(path), "a\r\n\nb\n");
  EXPECT_EQ(Filesystem::TryReadLines(path), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(Filesystem::TryReadBinary(path)->size(), 9u);
  EXPECT_FALSE(Filesystem::TryReadText(In("none")));
}

TEST_F(FilesystemTest, FilesAreTouchedListedAndDeleted) {
  engine::FakeClock clock;
  ASSERT_TRUE(Filesystem::TryWriteText(In("logs/b"), "b"));
  ASSERT_TRUE(Filesystem::TryWriteText(In("logs/below/c"), "c"));
  ASSERT_TRUE(Filesystem::TryTouch(In("logs/a")));
  clock.Advance(60);
  ASSERT_TRUE(Filesystem::TryTouch(In("logs/b")));
  const auto modified = Filesystem::TryGetLastModified();
  ASSERT_TRUE(modified);
  EXPECT_EQ(modified->Path, In("logs/b"));
  EXPECT_EQ(modified->LastWriteTimeUtc, engine::Clock::UtcNow());
  EXPECT_EQ(Filesystem::TryReadText(In("logs/b")), "b");

  // Files in the folder below are left out, a path to a file yields that file, and a missing
  // folder yields nothing.
  EXPECT_EQ(Filesystem::GetFiles(In("logs")), (std::vector{In("logs/a"), In("logs/b")}));
  EXPECT_EQ(Filesystem::GetFiles(In("logs/b")), std::vector{In("logs/b")});
  EXPECT_TRUE(Filesystem::GetFiles(In("none")).empty());

  // Deleting what isn't there succeeds and leaves the last modified path as it was.
  EXPECT_TRUE(Filesystem::TryDeletePath(In("none")));
  EXPECT_EQ(Filesystem::LastModifiedPath(), In("logs/b"));
  EXPECT_TRUE(Filesystem::TryDeletePath(In("logs")));
  EXPECT_FALSE(Filesystem::PathExists(In("logs")));
  EXPECT_FALSE(Filesystem::TryGetLastModified());
  EXPECT_TRUE(Filesystem::TryMakePathTo(In("logs/later/file")));
  EXPECT_TRUE(Files::IsFolder(In("logs/later")));
}

TEST_F(FilesystemTest, TemporaryFilesNeedAName) {
  const std::string folder = engine::Folders::Cache() + "/";
  const engine::LogCapture log;
  EXPECT_EQ(Filesystem::GetTempPath(), folder);
  EXPECT_EQ(Filesystem::GetTempPath("a/b"), folder + "a/b");
  // Checked before the next call, which adds a warning to the same log.
  EXPECT_EQ(log.Text(), "");
  EXPECT_EQ(Filesystem::GetTempPath(std::string_view("a\0b", 3)), folder + "check_ur_warnings.tmp");
  EXPECT_TRUE(log.Contains("[Filesystem] Provided filename \""));
}

}  // namespace
}  // namespace core
