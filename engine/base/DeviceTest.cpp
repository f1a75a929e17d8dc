/*
 * Checks that the device's id outlasts a run and is made anew once its file is found empty, with
 * ResetStatics in place of a new start of the program.
 */
#include <gtest/gtest.h>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"

namespace engine {
namespace {

TEST(Device, KeepsItsIdUnlessItsFileIsDamaged) {
  const ScratchFolders folders;
  const std::string path = Files::Join(Folders::Data(), "device-id");
  ResetStatics();
  const std::string id = Device::Id();
  ResetStatics();
  EXPECT_EQ(Device::Id(), id);

  Files::Write(path, "");
  ResetStatics();
  EXPECT_EQ(Device::Id().size(), id.size());
  EXPECT_EQ(Files::ReadText(path), Device::Id());
  ResetStatics();
}

}  // namespace
}  // namespace engine
