#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/Browser.h"
#include "platform/Diary.h"
#include "platform/PlayerFolders.h"
#include "platform/android/Plugins.h"

// There is no list of people and programs to share with on a desktop. What is shared is put where the player
// keeps such things and shown to him there, and he does with it what he likes.

namespace platform {
namespace {

using engine::Files;

void Tell(const char* handler, bool isCompleted) {
  AndroidBridge::SendMessage(
      kReceiver, handler,
      engine::WriteJson(engine::Value::Map{{"Method", "folder"}, {"Completed", isCompleted}}));
}

// Where nothing can show it, he is told where it lies.
void Hand(const std::string& path, const std::string& folder) {
  const std::string name = engine::Clock::LocalNow().Format("yyyy-MM-dd HH-mm-ss");
  const std::string copy =
      Files::Join(folder, "Pebbleford " + name + path.substr(std::min(path.rfind('.'), path.size())));
  Files::Write(copy, Files::ReadBytes(path));
  if (Browser::Show(copy)) return;
  AndroidAlerts::Show({.title = "Pebbleford", .message = copy, .acceptButtonText = "OK"}, [](bool) {});
}

bool Share(const char* what, const std::string& message, const std::string& path, const std::string& folder) {
  if (!Files::IsFile(path)) return false;
  if (!Browser::HasOpener()) {
    Diary::Write(what, {{"message", message}, {"path", path}});
    return true;
  }
  try {
    Hand(path, folder);
    return true;
  } catch (const engine::FileError& failure) {
    engine::Log::Warning(std::string("What is shared can't be kept: ") + failure.what());
    return false;
  }
}

}  // namespace

void AddSharing() {
  AndroidBridge::Define("com.brimvel.corvex.utils.ShareUtils")
      .On("getInternalScreenshotDirectoryPath", [] { return engine::Folders::Cache(); })
      .On("shareImage",
          [](const std::string& message, const std::string&, const std::string& path) {
            Tell("OnShareScreenComplete", Share("picture", message, path, PlayerFolders::Pictures()));
          })
      .On("shareVideo", [](const std::string& message, const std::string&, const std::string& path) {
        Tell("OnShareVideoComplete", Share("video", message, path, PlayerFolders::Videos()));
      });
}

}  // namespace platform
