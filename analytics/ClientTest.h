#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "analytics/Start.h"
#include "analytics/ZephraCloud.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/net/DirectTransport.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "framework/GlobalContext.h"
#include "framework/LocalBackend.h"

namespace analytics {

// Runs of a program that does nothing but log, on the same files, beside the backend that comes with the
// game.
class ClientTest : public testing::Test {
 protected:
  ~ClientTest() override {
    engine::Frame::End();
    EXPECT_EQ(engine::Object::CountAlive(), 0);
  }

  // To the moment in which the program has the focus.
  void Launch() {
    Prepare();
    framework::Boot boot;
    AddTo(boot);
    boot.Run();
    Run(0.1);
    ZephraCloud::Current()->m_BatchedPerfEventInterval = {};  // for those who ask for it
    engine::World::NotifyFocus(true);
  }
  // Before anything has been started.
  void Prepare() {
    engine::Device::Current().locale = "en-US";
    SetOnline(isOnline_);
    framework::GlobalContext::Environment().enableCrossPromoHelper = false;
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [this](const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
          if (query.path.starts_with("/analytics/send")) (isFailing ? refused : posts).push_back(query);
          if (isFailing) return answer.Send({.status = 503});
          framework::LocalBackend::Get().Handler()(query, answer);
        }));
  }
  void Run(double seconds, double frame = 0.1) {
    for (; seconds > 1e-6; seconds -= frame) {
      clock.Advance(frame);
      engine::Frame::Run(frame);
    }
  }
  void SetOnline(bool isOnline) {
    isOnline_ = isOnline;
    engine::SetReachability(isOnline ? engine::Reachability::LocalNetwork : engine::Reachability::None);
  }
  void Leave() { engine::World::NotifyFocus(false); }
  void ComeBack(double secondsLater) {
    clock.Advance(secondsLater);
    engine::World::NotifyFocus(true);
  }
  void Quit() { engine::Frame::End(); }
  // The program ends without a chance to write anything.
  void Kill() {
    namespace fs = std::filesystem;
    const std::string copy = folders.Path() + "-copy";
    fs::remove_all(copy);
    fs::copy(folders.Path(), copy, fs::copy_options::recursive);
    engine::Frame::End();
    fs::remove_all(folders.Path());
    fs::rename(copy, folders.Path());
  }

  // What the backend has kept.
  static std::vector<engine::Value> Events() {
    std::vector<engine::Value> events;
    const std::string path = framework::LocalBackend::Get().PathOf("events.jsonl");
    if (!engine::Files::IsFile(path)) return events;
    const std::string text = engine::Files::ReadText(path);
    for (const std::string_view line : engine::Split(text, '\n', engine::EmptyParts::Drop)) {
      events.push_back(*engine::ReadJson(line));
    }
    return events;
  }
  // "s a b c": the names of events, and the types of other logs.
  static std::string Story() {
    std::vector<std::string> names;
    for (const engine::Value& event : Events()) {
      names.push_back(event["type"] == engine::Value("e") ? event["name"].Format() : event["type"].Format());
    }
    return engine::Join(names, " ");
  }

  engine::ScratchFolders folders;
  engine::FakeClock clock;
  engine::LogCapture log;
  std::vector<engine::HttpQuery> posts;  // with logs, as they arrived
  std::vector<engine::HttpQuery> refused;
  bool isFailing = false;

 private:
  bool isOnline_ = true;
};

}  // namespace analytics
