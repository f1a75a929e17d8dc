#pragma once

#include <gtest/gtest.h>

#include "engine/base/Device.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/net/DirectTransport.h"
#include "engine/scene/Frame.h"
#include "framework/Boot.h"
#include "framework/GlobalContext.h"

namespace framework {

// Runs of the game without a game, on the same empty folder, with a backend that a test may play.
class FrameworkTest : public testing::Test {
 protected:
  FrameworkTest() { Prepare(); }
  ~FrameworkTest() override {
    engine::Frame::End();
    EXPECT_EQ(engine::Object::CountAlive(), 0);
  }

  void Start(const Boot& boot = {}) {
    boot.Run();
    RunFrames(2);
  }
  void RunFrames(int count = 1) {
    for (int i = 0; i < count; ++i) engine::Frame::Run(0.1);
  }
  // Ends the run; what comes next belongs to another one.
  void End() {
    engine::Frame::End();
    Prepare();
  }
  // Gives what was logged since the last time.
  std::string TakeLog() {
    std::string text = log_.Text();
    log_.Clear();
    return text;
  }

  // Answers every request to the backend; none lets them fail.
  std::function<std::string(const engine::HttpQuery& query)> backend;
  engine::ScratchFolders folders;

 private:
  void Prepare() {
    engine::Device::Current().locale = "en-US";
    engine::Device::Current().isDevelopmentBuild = true;          // whose log says more
    GlobalContext::Environment().enableCrossPromoHelper = false;  // it would ask the same backend
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [this](const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
          if (backend) {
            answer.Send({.body = backend(query)});
          } else {
            answer.Send({.status = 503});
          }
        }));
  }

  engine::LogCapture log_;
};

}  // namespace framework
