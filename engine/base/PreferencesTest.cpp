/*
 * Tests that preferences outlast a run, a damaged file and a failed write. ResetStatics() plays
 * the restart: it drops what is in memory, so that the next access loads the file.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"

namespace engine {
namespace {

class PreferencesTest : public testing::Test {
 protected:
  // `folders_` is made before this body and destroyed after that of the destructor, so both resets
  // happen while it exists.
  PreferencesTest() { ResetStatics(); }
  ~PreferencesTest() override { ResetStatics(); }

  static std::string Path() { return Files::Join(Folders::Data(), "preferences.json"); }

 private:
  ScratchFolders folders_;
};

TEST_F(PreferencesTest, OutliveTheRunOnceTheyAreFlushed) {
  Preferences::SetInt("count", -3);
  Preferences::SetFloat("volume", 0.1f);
  Preferences::SetFloat("whole", 2);
  Preferences::SetText("hash", "é\"\n");
  Preferences::SetText("gone", "");
  Preferences::Delete("gone");
  EXPECT_TRUE(Preferences::Flush());
  // Never flushed, so the restart loses it and -3 comes back.
  Preferences::SetInt("count", 4);
  ResetStatics();
  EXPECT_EQ(Preferences::GetInt("count"), -3);
  EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Preferences::GetFloat("whole"), 2);
  EXPECT_EQ(Preferences::GetText("hash"), "é\"\n");
  EXPECT_FALSE(Preferences::Has("gone"));
  // A text isn't a number, so the default is given.
  EXPECT_EQ(Preferences::GetInt("hash", 7), 7);
  Preferences::DeleteAll();
  EXPECT_TRUE(Preferences::Flush());
  ResetStatics();
  EXPECT_FALSE(Preferences::Has("count"));
}

TEST_F(PreferencesTest, ADamagedFileIsKept) {
  const LogCapture log;
  // Written before the first access, since the file is loaded only once in a run.
  Files::Write(Path(), "{\"count\": 1");
  EXPECT_EQ(Preferences::GetInt("count", 5), 5);
  EXPECT_EQ(Files::ReadText(Path() + ".damaged"), "{\"count\": 1");
  EXPECT_TRUE(log.Contains("preferences.json.damaged")) << log.Text();
}

TEST_F(PreferencesTest, WhatCantBeWrittenIsTriedAgain) {
  const LogCapture log;
  Preferences::SetInt("count", 1);
  {
    const DiskFault full;
    EXPECT_FALSE(Preferences::Flush());
  }
  EXPECT_TRUE(log.Contains("disk full"));
  // Nothing was set in between: this writes only because the failed attempt left the change
  // marked.
  EXPECT_TRUE(Preferences::Flush());
  EXPECT_TRUE(Files::IsFile(Path()));
}

}  // namespace
}  // namespace engine
