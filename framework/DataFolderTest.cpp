/*
 * Checks the lock, the rights and the refusals of DataFolder on real folders. The tests move the
 * root with SetRoot where they need another folder, and read the outcome through Refusal and
 * Rights.
 */
#include <filesystem>

#include "engine/base/Files.h"
#include "framework/CannotStart.h"
#include "framework/DataFolder.h"
#include "framework/FrameworkTest.h"
#include "framework/Paths.h"

namespace framework {
namespace {

namespace fs = std::filesystem;

class DataFolderTest : public FrameworkTest {
 protected:
  // The folder lives only inside the try, so its lock is gone again when this returns. An empty
  // text means that the constructor went through.
  static std::string Refusal(bool isChosen = true) {
    try {
      const DataFolder folder(isChosen);
      return "";
    } catch (const CannotStart& reason) {
      return reason.what();
    }
  }
  static fs::perms Rights() { return fs::status(Paths::RootDirectory()).permissions(); }
};

TEST_F(DataFolderTest, HoldsOneGameAtATime) {
  {
    const DataFolder folder(true);
    // flock counts per opening of the folder, so a second handle in the same process is refused as
    // another game's would be.
    EXPECT_EQ(Refusal(), "The game is running already.");
  }
  EXPECT_EQ(Refusal(), "");
}

TEST_F(DataFolderTest, IsForItsOwnerOnly) {
  const fs::perms everybody = fs::perms::owner_all | fs::perms::group_read | fs::perms::others_read;
  fs::permissions(Paths::RootDirectory(), everybody);
  EXPECT_EQ(Refusal(true), "");
  EXPECT_EQ(Rights(), everybody);
  EXPECT_EQ(Refusal(false), "");
  EXPECT_EQ(Rights(), fs::perms::owner_all);
  // A folder that the constructor makes itself is closed to others even when it counts as chosen.
  engine::Folders::SetRoot(folders.Path() + "/new");
  EXPECT_EQ(Refusal(true), "");
  EXPECT_EQ(Rights(), fs::perms::owner_all);

  const std::string path = Paths::Combine(Paths::RootDirectory(), "secret");
  engine::Files::Write(path, "text");
  EXPECT_EQ(fs::status(path).permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(DataFolderTest, SaysWhenThereCanBeNone) {
  engine::Files::Write(folders.Path() + "/file", "");
  engine::Folders::SetRoot(folders.Path() + "/file/data");
  EXPECT_TRUE(Refusal().starts_with("There is no folder for saved games: ")) << Refusal();
}

}  // namespace
}  // namespace framework
