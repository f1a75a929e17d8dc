#pragma once

#include <gtest/gtest.h>

#include "core/ActiveScene.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"

namespace core {

// For tests of what needs frames: a run of its own, with scenes that hold nothing.
class SceneFixture : public testing::Test {
 protected:
  SceneFixture() {
    engine::Content::SetFolder(folders_.Path());
    ActiveScene::RegisterActiveSceneListener();
  }
  ~SceneFixture() override {
    const engine::LogCapture quiet;
    engine::Frame::End();
    EXPECT_EQ(engine::Object::CountAlive(), 0);
    engine::Content::SetFolder(before_);
  }

  // At the end of a frame, as always.
  static void Enter(const std::string& scene) {
    engine::Files::Write((engine::Content::Folder() / "scenes" / (scene + ".scene")).string(),
                         "object empty");
    engine::Scenes::Load(scene);
    Run();
  }
  static void Run(int frames = 1) {
    for (; frames > 0; --frames) engine::Frame::Run(0.1);
  }

 private:
  engine::ScratchFolders folders_;
  std::filesystem::path before_ = engine::Content::Folder();
};

}  // namespace core
